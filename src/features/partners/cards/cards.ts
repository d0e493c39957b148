import { firstProblem } from '@/kit/forms'

/** A card has been sent in, whatever has become of it. */
export const cardsChanged = 'cardsChanged'

export interface CardAuthRecord {
  bankCardNo?: string
  checkDate?: string
}

export interface CardForm {
  /** the photo is asked for, and read, but not sent */
  bankCardUrl: string
  bankCard: string
  cardName: string
  idCard: string
  phone: string
}

/** Whether they are numbers, and belong together, is for the bank to say. */
export const problemOf = (form: CardForm) =>
  firstProblem([
    [!form.bankCardUrl, '请上传银行卡正面照片'],
    [!form.bankCard, '请填写银行卡号'],
    [!form.cardName, '请填写持卡人姓名'],
    [!form.idCard, '请填写持卡人身份证'],
    [!form.phone, '请填写手机号'],
  ])
