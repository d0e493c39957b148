import { reactive, watch } from 'vue'
import { pathText, pickArea } from '@/kit/cascader'
import { readPhoto, type Photo } from '@/kit/media'
import { quietly, toast, whileLoading } from '@/platform/feedback'
import { bankOfCard, isSameIssuer, selectBank, selectBranch } from '../banks'
import { emptyForm, noBank, noBranch } from './card'

interface Lookup {
  state: 'running' | 'answered' | 'failed'
  /** the user has picked the bank himself: only a refusal of the number still counts */
  isOutdone?: boolean
  /** false: the number was refused */
  end: Promise<boolean>
}

/** The new account, with what keeps its number, bank and branch true to each other. */
export function useCardForm(accountType: string) {
  const form = reactive(emptyForm(accountType))
  const isCompany = accountType === '01'

  /** of the number that stands in the form now */
  let lookup: Lookup | undefined
  watch(
    () => form.accountNo,
    (now, before) => {
      if (!isCompany && !isSameIssuer(before, now)) Object.assign(form, noBank)
      lookup = undefined
    },
    { flush: 'sync' },
  )

  /** Without the loading indicator, which would swallow the very tap that has ended the typing. */
  function lookUpBank() {
    if (isCompany || form.accountNo.length <= 8 || (lookup && lookup.state !== 'failed')) return
    const end = quietly(() => bankOfCard(form.accountNo)).then((bank) => {
      if (mine !== lookup) return true
      mine.state = bank ? 'answered' : 'failed'
      if (!bank) return true
      if (!bank.isDebit) {
        Object.assign(form, { accountNo: '', ...noBank })
        toast('您输入的卡号为贷记卡')
      } else if (!mine.isOutdone)
        Object.assign(form, { bankCode: bank.bankCode, bankName: bank.bankName, bankNo: bank.lineNumber })
      return bank.isDebit
    })
    const mine: Lookup = (lookup = { state: 'running', end, isOutdone: lookup?.isOutdone })
  }

  /** Before the form is sent. False: its number has just been refused, or the bank is no longer what the user saw. */
  async function awaitBank() {
    // on some phones a tap on a button leaves the field its focus
    if (!lookup) lookUpBank()
    if (lookup?.state !== 'running') return true
    const { bankCode } = form
    if (!(await whileLoading(lookup.end))) return false
    if (!bankCode || form.bankCode === bankCode) return true
    toast('开户银行已按卡号更新，请核对')
    return false
  }

  /** as a photo has told it */
  let readNumber = ''
  async function setPhoto(photo: Photo) {
    form.photo = photo
    const cardNumber = (await readPhoto('bank', photo.filePath))?.cardNumber ?? ''
    const isTyped = form.accountNo && form.accountNo !== readNumber
    // what the photo before has told stays
    if (!cardNumber && form.accountNo && !isTyped) toast('识别失败，请核对账号')
    // what is read on a company's paper is a guess beside a typed number
    if (!cardNumber || (isTyped && isCompany)) return
    form.accountNo = readNumber = cardNumber
    lookUpBank()
  }

  const chooseBank = () =>
    selectBank(({ bankCode, bankName, lineNumber }) => {
      if (bankCode !== form.bankCode || bankName !== form.bankName) Object.assign(form, noBranch)
      Object.assign(form, { bankCode, bankName }, !isCompany && { bankNo: lineNumber })
      if (lookup) lookup.isOutdone = true
    })

  async function chooseCity() {
    const path = (await pickArea({ title: '开户省市', value: [form.provinceCode, form.cityCode] })) ?? []
    const [province, city] = path
    if (!province || !city) return
    Object.assign(form, { provinceCode: province.value, cityCode: city.value, areaText: pathText(path) }, noBranch)
  }

  function chooseBranch() {
    if (!form.bankCode) return toast('请先选择开户行')
    if (!form.cityCode) return toast('请先选择开户省市')
    return selectBranch(form.bankCode, form.cityCode, ({ branchName, lineNumber }) =>
      Object.assign(form, { branchName, bankNo: lineNumber }),
    )
  }

  return { form, setPhoto, lookUpBank, awaitBank, chooseBank, chooseCity, chooseBranch }
}
