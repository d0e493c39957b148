import { StoreUtils } from './stores'

type Text = string | null | undefined

/** What the user sees as one character counts as one, also where it takes two in memory. */
const characters = (text: Text) => Array.from(`${text ?? ''}`)

export const payTypeNames: Record<string, string> = {
  1: '支付宝',
  2: '微信',
  3: '刷卡',
  4: '插卡',
  5: '挥卡',
  6: '刷脸',
  9: '银联二维码',
  12: '数字人民币',
  13: '支付宝',
  30: '抖音',
}

export const cardTypeNames: Record<string, string> = {
  '01': '借记卡',
  '02': '贷记卡',
  '03': '准贷记卡',
  '04': '预付卡',
}

const channelNames: Record<string, string> = { 1: '支付宝', 2: '微信', 3: '银行卡', 9: '云闪付', 12: '数字人民币' }

/** The backend's own word for a pay type goes before ours. */
export const payTypeText = (tag: string | number) =>
  StoreUtils.multiSubListsStore.getText('APP_MRCH_TRADE_PAY_TYPE', String(tag)) || (payTypeNames[tag] ?? '')

export const channelName = (code: string | number) => channelNames[code] ?? '其他'

/** "*" for all but the first `head` and the last `tail` characters. */
export function maskKeepEnds(head: number, tail: number, text: Text) {
  const all = characters(text)
  return all.map((c, at) => (at >= head && at < all.length - tail ? '*' : c)).join('')
}

/** Masks the characters from `from` up to `to`; a text that ends before stays readable. */
export function maskRange(text: Text, mask = '*', from: number, to: number) {
  const all = characters(text)
  if (all.length < to) return all.join('')
  return [...all.slice(0, from), mask.repeat(to - from), ...all.slice(to)].join('')
}

export const maskPhone = (text: Text) => maskRange(text, '*', 3, 7)

/** Like `maskKeepEnds`, but an absent text stays absent. */
export function maskMiddle<T extends Text>(text: T, head: number, tail: number) {
  return text && maskKeepEnds(head, tail, text)
}

export function ellipsisMiddle(text: Text, head: number, tail: number) {
  const all = characters(text)
  if (all.length <= head + tail) return all.join('')
  return [...all.slice(0, head), '...', ...all.slice(-tail)].join('')
}

export function ellipsisEnd(text: Text, head: number) {
  const all = characters(text)
  return all.slice(0, head).join('') + (all.length > head ? '...' : '')
}

export const insertAt = (text: string, position: number, piece: string) =>
  text.slice(0, position) + piece + text.slice(position)

/**
 * Digits with one point at most, while they are typed. Zeros in front stay: who corrects 200000 to 300000 erases the 2
 * first.
 */
export function typedNumber(text: string, most = Infinity) {
  const [whole = '', ...decimals] = text.replace(/[^\d.]/g, '').split('.')
  return decimals.length && most >= 1 ? `${whole}.${decimals.join('').slice(0, most)}` : whole
}

/** What is pasted has blanks, and from a phone's address book unseen marks too. */
const blanks = /[\s\p{Cf}]/gu

/** A number or an address as it would be typed on a Latin keyboard: "１２。5 " is "12.5". */
export const plainSigns = (text: string) => text.normalize('NFKC').replace(blanks, '').replaceAll('。', '.')

/** What a search looks for: blanks count within a name, "8 1" too, but not within a phone, card or order number. */
export function soughtText(text: string) {
  const dense = plainSigns(text)
  return /^\d{7,}$/.test(dense) ? dense : text.trim()
}

/**
 * A typed number as it is sent: "007." is "7", ".5" is "0.5" and "1,000.00" is "1000.00", but "1,5" or "0,500" may be
 * anything.
 */
export function plainNumber(text: string) {
  const digits = /^[1-9]\d{0,2}(,\d{3})+(\.|$)/.test(text) ? text.replaceAll(',', '') : text
  return digits
    .replace(/\.+$/, '')
    .replace(/^0+(?=\d)/, '')
    .replace(/^\./, '0.')
}

/** On a keypad there is no way back to the zeros in front. */
const keyedNumber = (text: string, most?: number) =>
  typedNumber(text, most)
    .replace(/^0+(?=\d)/, '')
    .replace(/^(?=\.|$)/, '0')

/** Global patterns name what a form field takes out of the typed text. */
export const PHONE_REG = /^1\d{10}$/
export const NAME_FILTER_REG = /[^\w\u4e00-\u9fa5]/g

export const StringUtils = {
  reg: {
    notNumber: /\D/g,
    trim: blanks,
    phone: PHONE_REG,
    strongPwdV812: /^(?=.*\d)(?=.*[A-Z])(?=.*[a-z])[A-Za-z\d]{8,12}$/,
    strongPwdV820: /^(?=.*\d)(?=.*[A-Z])(?=.*[a-z])[A-Za-z\d]{8,20}$/,
    /** of a person, whose name may have a dot in it: 买买提·艾力 */
    noChineseNameReg: /[^\w\u4e00-\u9fa5·]/g,
    noEnglishNameReg: /[^A-Za-z\d]/g,
    noIdCardReg: /[^\dxX]/g,
    noNumberReg: /\D/g,

    isPhone: (text: string) => PHONE_REG.test(text),

    /** What is keyed as an amount: "7." keeps its point, "" is "0". */
    formatterPositiveNumber: (text: string) => keyedNumber(text),
    formatterPNKeepDecimalLimit: keyedNumber,

    /** What is typed as a share. */
    formatterPercent(text: string) {
      const number = typedNumber(text, 2)
      return Number(number) >= 100 ? '100' : number
    },
  },
  hideString: maskMiddle,
  hidePhone: <T extends Text>(text: T) => maskMiddle(text, 3, 4),
}

/** "a, b" as a list */
export const splitCodes = (codes: string) =>
  codes
    .split(',')
    .map((code) => code.trim())
    .filter(Boolean)
