import { Api } from '@/core/api'
import { toast } from '@/platform/feedback'
import { app } from '@/platform/pages'

export interface Bank {
  bankName: string
  bankCode: string
  /** its clearing number */
  lineNumber: string
}
export type Branch = Pick<Bank, 'lineNumber'> & { branchName: string }

/** What the picker hands back. A branch's clearing number travels as `BANK_CODE`. */
export interface BankPickResult {
  BANK_NAME?: string
  BANK_CODE?: string
  lineNumber?: string
}

const openPicker = (query: Record<string, string>, take: (picked: Bank) => unknown) =>
  app.open('v2/pages/mine/mineMerchant/changeAccount/selectBank', {
    query,
    onResult: ({ BANK_NAME = '', BANK_CODE, lineNumber = '' }: BankPickResult) =>
      BANK_CODE ? take({ bankName: BANK_NAME, bankCode: BANK_CODE, lineNumber }) : toast('未获取到联行号'),
  })

/** `take` hears only of a pick that can be used. */
export const selectBank = (take: (bank: Bank) => unknown) => openPicker({ TYPE: '1' }, take)

export const selectBranch = (bankCode: string, cityCode: string, take: (branch: Branch) => unknown) =>
  openPicker({ TYPE: '2', BANK_CODE: bankCode, CITY_CODE: cityCode }, (picked) =>
    take({ branchName: picked.bankName, lineNumber: picked.bankCode }),
  )

/** Whether a card whose number is changed can still be the same bank's: the first eight digits tell it. */
export const isSameIssuer = (before: string, now: string) => before.length < 8 || now.startsWith(before.slice(0, 8))

/** The bank that has issued a card; undefined after a failure, which the request tells. */
export const bankOfCard = (cardNo: string) =>
  Api.request
    .useReqGetBankBinInfo<Partial<Bank & { dcFlag: string }> | undefined>()
    .runAsync({ cardNo })
    .then(
      ({ data }) => {
        if (!data) return undefined
        const { dcFlag, bankName = '', bankCode = '', lineNumber = '' } = data
        return { isDebit: dcFlag === '01', bankName, bankCode, lineNumber }
      },
      () => undefined,
    )
