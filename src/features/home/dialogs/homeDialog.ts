import type { Advert } from '../openAdvert'

/** What a button does. The chain goes on when it has ended. */
export type Action = () => unknown

export interface PopupAdvert extends Advert {
  imgUrl?: string
}
export interface PartnerAdvert extends Advert {
  popBodyImg?: string
  popBtnImg?: string
  popBrandImg?: string
}

/** One dialog of the home page. */
export interface HomeDialogInfo {
  /** what it is about: while the chain runs, it shows each key once */
  key: string
  /** how it looks; without one, as a reminder */
  type?:
    | 'popup_banner'
    | 'zfb_popup_banner'
    | 'notice'
    | 'message'
    | 'PayFeeNotice'
    | 'TAPopUp'
    | 'MSOpenShop'
    | 'biometric'
    | 'update'
    | 'updateLocation'
    | 'bindPlateCode'
  title?: string
  content?: string
  confirmText?: string
  /** a reminder without it has no such button */
  cancelText?: string
  confirmClickListener?: Action
  cancelClickListener?: Action
  merchantNameList?: string[]
  /** what its view needs besides */
  otherInfo?: object
}

/** What every view emits, once. */
export type Answers = { answer: [action?: Action] }
