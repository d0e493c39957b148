/*
 * Looks up banks by card number or clearing number and makes up their branches for a city. A
 * branch isn't stored: its number is put together from bank, city and position, and branchOfLine
 * cuts a number at the same places to build the list again and find it there.
 */
import { regionsOf } from './regions.ts'

/** A clearing number begins with the code of its bank. The last bank has none of its own. */
export const banks = [
  { bankCode: '102', bankName: '中国工商银行', lineNumber: '102100099996', debit: '622202', credit: '622230' },
  { bankCode: '103', bankName: '中国农业银行', lineNumber: '103100000026', debit: '622848', credit: '622836' },
  { bankCode: '104', bankName: '中国银行', lineNumber: '104100000004', debit: '621661', credit: '625907' },
  { bankCode: '105', bankName: '中国建设银行', lineNumber: '105100000017', debit: '621700', credit: '622166' },
  { bankCode: '301', bankName: '交通银行', lineNumber: '301290000007', debit: '622262', credit: '622252' },
  { bankCode: '302', bankName: '中信银行', lineNumber: '302100011000', debit: '621771', credit: '622918' },
  { bankCode: '303', bankName: '中国光大银行', lineNumber: '303100000006', debit: '622666', credit: '622658' },
  { bankCode: '305', bankName: '中国民生银行', lineNumber: '305100000013', debit: '622622', credit: '622602' },
  { bankCode: '307', bankName: '平安银行', lineNumber: '307584007998', debit: '623058', credit: '622155' },
  { bankCode: '308', bankName: '招商银行', lineNumber: '308584000013', debit: '621483', credit: '622575' },
  { bankCode: '309', bankName: '兴业银行', lineNumber: '309391000011', debit: '622908', credit: '622901' },
  { bankCode: '403', bankName: '中国邮政储蓄银行', lineNumber: '403100000004', debit: '621799', credit: '625919' },
  { bankCode: '320', bankName: '深圳南山海湾村镇银行股份有限公司', debit: '621999', credit: '625999' },
]

/** By its first six digits. */
export function cardOfNumber(cardNo = '') {
  // A number that starts with 622230 finds the first bank by its credit prefix, so isDebit is
  // false. An empty or unknown number gives undefined.
  const bank = banks.find(({ debit, credit }) => cardNo.startsWith(debit) || cardNo.startsWith(credit))
  return bank && { bank, isDebit: cardNo.startsWith(bank.debit) }
}

/**
 * This fits branch numbers too, as they begin with the same three digits.
 */
export const bankOfLine = (lineNumber = '') => banks.find(({ bankCode }) => lineNumber.startsWith(bankCode))

/**
 * The position gives the end of the clearing number, 002 for the second, so a place put in between
 * renumbers those after it.
 */
const places = ['分行营业部', '科技园支行', '人民路支行', '高新技术产业开发区创业大道小微企业专营支行']

/** Every bank has the same few in every city; the village bank only in 深圳. */
export function branchesOf(bankCode: string, areaCode: string) {
  const bank = banks.find((one) => one.bankCode === bankCode)
  const city = regionsOf(areaCode)[1]
  // The bank without a lineNumber is the village bank, which is how it is told apart here. An
  // unknown bank or an area without a city gives no branches.
  if (!bank || !city || (!bank.lineNumber && city.label !== '深圳市')) return []
  return places.map((place, i) => ({
    branchName: bank.bankName + city.label.replace(/市$/, '') + place,
    lineNumber: `${bankCode}${city.value}00${i + 1}`,
  }))
}

/** Undefined for a bank's own clearing number. */
export const branchOfLine = (line = '') =>
  branchesOf(line.slice(0, 3), line.slice(3, 9)).find(({ lineNumber }) => lineNumber === line)
