import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { formatValidDate } from '@/core/dates'
import { refusalOf } from '@/core/refusal'
import { bankOfCard } from '@/features/account/banks'
import { parseValidityPeriod, readPhoto } from '@/kit/media/readPhoto'
import { showToast, toast } from '@/platform/feedback'
import { identityCard, isMasked, isUnit, LONG_TERM_DATE } from '../draft'
import { accountNoCodes, isCorporate } from '../fieldPower'
import { setAccountNo, setBank, setBusName, setValidity } from './changes'
import { certificateExample, examples, type PictureExample } from './examples'
import type { Form, Picture, Stored } from './form'
import type { Person, Validity } from './person'
import { licenceValidity } from './persons'
import { splitAddress } from './place'
import { endsTooSoon } from './rules'

/** Kept, and nothing more. */
export function plain<Name extends string>(
  record: Record<NoInfer<Name | `${Name}Full`>, string>,
  name: Name,
  example?: PictureExample,
): Picture {
  const take = ({ path, pathFull }: Stored) => void Object.assign(record, { [name]: path, [`${name}Full`]: pathFull })
  return { address: record[`${name}Full`], example, take, remove: () => take({ path: '', pathFull: '' }) }
}

/** The list has no gaps: the place after its end appends. */
export const additional = ({ draft: { other } }: Form, index: number): Picture => ({
  address: other.addPicListFull[index] ?? '',
  take({ path, pathFull }) {
    other.addPicList.splice(index, 1, path)
    other.addPicListFull.splice(index, 1, pathFull)
  },
  remove() {
    other.addPicList.splice(index, 1)
    other.addPicListFull.splice(index, 1)
  },
})

const unread = '识别失败'

// What is read on a picture replaces all that such a picture tells: no field of the one before stays beside it.

/** A rectification of type "4" takes only the merchant's own papers. `read` is what the backend compares. */
async function isOwnPaper({ draft, mode }: Form, isRead: unknown, read: object) {
  if (mode !== 'rectify' || draft.main.rectType !== '4') return true
  try {
    if (!isRead) throw new Error(unread)
    await Api.request.useReqMerParamEqualsCheck({ hideToast: true }).runAsync({ custId: draft.config.custId, ...read })
    return true
  } catch (failure) {
    toast(refusalOf(failure)?.reason || unread)
    return false
  }
}

/** `tooShort`: the words for a paper that ends too soon, whose days are then asked for, as those that it does not tell */
function takeValidity(paper: Validity, start = '', end = '', tooShort?: string) {
  const isWhole = start && end
  const problem = isWhole && tooShort && endsTooSoon(end, tooShort, clock.now())
  if (problem) showToast({ title: problem, duration: 2000 })
  if (isWhole && !problem) setValidity(paper, start, end)
  else setValidity(paper, '', '')
}

/** The business licence, or a unit's certificate. */
export function licence(form: Form): Picture {
  const { main } = form.draft
  const isRectified = form.mode === 'rectify'
  const place = plain(main, 'businessLicensePhoto')

  async function take(file: Stored) {
    const read = await readPhoto('company', file.path)
    if (!read && isRectified) {
      toast(unread)
      return false
    }
    const { companyName: busName = '', creditCode: busNo = '', startTime, operatingPeriod, address = '' } = read ?? {}
    if (!(await isOwnPaper(form, busName || busNo, { busNo, busName }))) return false
    place.take(file)
    if (!read) return

    if (form.edits('merMainInfo.busName')) setBusName(form, busName)
    if (form.edits('merMainInfo.busNo')) main.busNo = busNo
    if (form.edits('merMainInfo.busValidity')) {
      const start = formatValidDate(startTime, 'YYYYMMDD')
      const end =
        !operatingPeriod || operatingPeriod === '长期' ? LONG_TERM_DATE : formatValidDate(operatingPeriod, 'YYYYMMDD')
      const tooShort = isRectified && isUnit(main.busType) ? '证书有效期不能小于' : undefined
      if (start) takeValidity(licenceValidity(form), start, end, tooShort)
      else main._busValidity_ = ''
    }
    if (form.edits('merMainInfo.busAddr')) {
      main.busAddr = address
      void splitAddress(form)
    }
  }
  return { ...place, take, example: isUnit(main.busType) ? certificateExample(main.cretType) : examples.licence }
}

export function identityFront(form: Form, person: Person): Picture {
  const place = plain(person, 'front', person.certType === identityCard ? examples.idCardFront : undefined)

  async function take(file: Stored) {
    const read = await readPhoto('idCard', file.path, { idCardType: '0' })
    const { name = '', idCard = '', address = '' } = read ?? {}
    const compared = { legal: { credNo: idCard, custName: name }, settler: { accCredNo: idCard, accountName: name } }
    if (person.role !== 'beneficiary' && !(await isOwnPaper(form, name && idCard, compared[person.role]))) return
    place.take(file)
    if (!read) return
    if (form.edits(person.codes.name)) person.name = name
    if (form.edits(person.codes.number)) person.number = idCard
    person.livesAt?.(address)
  }
  return { ...place, take }
}

export function identityBack(form: Form, person: Person): Picture {
  const place = plain(person, 'back', person.certType === identityCard ? examples.idCardBack : undefined)
  const isRenewed = form.mode === 'rectify' && person.role !== 'beneficiary'

  async function take(file: Stored) {
    place.take(file)
    const read = await readPhoto('idCard', file.path, { idCardType: '1' })
    const { finalStartTime: start, finalEndTime: end } = parseValidityPeriod(read?.validPeriod)
    if (read) takeValidity(person, start, end, isRenewed ? undefined : person.tooShort)
    if (isRenewed && !read?.validPeriod) toast(unread)
  }
  return { ...place, take }
}

function takeAccountNo(form: Form, accountNo: string) {
  setAccountNo(form, accountNo)
  form.draft.settlement._accountNoRead_ = accountNo
}

/** The number of a settlement card, and the bank that it tells. */
async function takeCard(form: Form, accountNo: string, refuse: () => void) {
  takeAccountNo(form, accountNo)
  const bank = accountNo && (await bankOfCard(accountNo))
  if (!bank) return
  if (bank.isDebit) return form.edits('merSettleInfo.bankName') && setBank(form, bank)
  toast('请使用借记卡作为结算卡')
  setAccountNo(form, '')
  refuse()
}

/** The settlement card, or the permit of a corporate account. */
export function accountPaper(form: Form): Picture {
  const { draft } = form
  const place = plain(draft.settlement, 'authPic', isCorporate(draft) ? examples.permit : examples.bankCard)

  async function take(file: Stored) {
    const read = await readPhoto('bank', file.path)
    const { cardNumber: accountNo = '' } = read ?? {}
    if (!(await isOwnPaper(form, accountNo, { accountNo }))) return
    place.take(file)
    if (!form.edits(accountNoCodes(draft))) return
    const { accountNo: present, _accountNoRead_: readBefore } = draft.settlement
    const isRead = present === readBefore
    if (read && !isCorporate(draft)) await takeCard(form, accountNo, place.remove)
    // What a card reader makes of a permit is a guess: it replaces the guess before, and no typed or stored number.
    else if (read && (!present || isRead)) takeAccountNo(form, accountNo)
    // the number of the paper before stays, and on a small screen it lies out of sight
    else if (present && (isRead || isMasked(present))) toast(read ? '请核对账号' : `${unread}，请核对账号`)
  }
  return { ...place, take }
}
