/*
 * Turns the current draft into the cards for the account type, the legal person and the account
 * itself. Rows read their values and messages when the cards are built, so a change in the draft
 * shows after the next call. What the user enters in the holder and number rows goes back through
 * `setHolder` and `setAccountNo`, and the account type and the bank's rows through the choosers.
 * The merchant's type and the account type together decide which rows the last card has.
 */
import { clock } from '@/core/clock'
import { StringUtils } from '@/core/texts'
import img_upload_scsfz from '@/theme/pictures/img_upload_scsfz.svg'
import img_upload_sqs from '@/theme/pictures/img_upload_sqs.svg'
import img_yhk from '@/theme/pictures/img_yhk.svg'
import imgZSYT from '@/theme/pictures/imgZSYT.svg'
import pic_xkz from '@/theme/pictures/pic_xkz.svg'
import { settleTypeName } from '../codeTables'
import { accountNoCodes, branchCodes, holderCodes, isCorporate } from '../fieldPower'
import { setAccountNo, setHolder } from './changes'
import { chooseAccountType, chooseBank, chooseBankCity, chooseBranch } from './choosers'
import { fieldsOf, type Card, type Form, type Row } from './form'
import type { Person } from './person'
import { personFields } from './personFields'
import { legalPerson, settler } from './persons'
import { accountPaper, plain } from './pictureKinds'
import { personRules, settleInfoRules } from './rules'
import { prompt, template } from './tips'

const { noChineseNameReg, noNumberReg } = StringUtils.reg

/** Who stands behind the merchant, and the account that its takings go to. */
export function settlementCards(form: Form): Card[] {
  const { draft } = form
  const { main, settlement } = draft
  const isSmall = main.busType === '4'
  // One set of messages serves the account's rows and also the settler's name further down.
  const problems = settleInfoRules(draft)
  const { shown, typed, chosen, photo } = fieldsOf(settlement, problems)

  // `more` is spread last, so its messages replace those of `personRules` under the same key.
  function papersOf(person: Person, more = {}) {
    const { papersAndName, identity, validity } = personFields(form, person, {
      ...personRules(person, clock.now()),
      ...more,
    })
    return [...papersAndName, ...identity, validity]
  }
  // The picture is stored as `authPic` under either label, the bank card or the permit of a
  // corporate account.
  const paper = (label = '结算银行卡正面', placeholder = img_yhk) =>
    photo('authPic', label, 'settlement.authPicFull', { picture: accountPaper(form), placeholder })
  // Without a `type` the row gets no example to open. `template` only returns the function that
  // opens it, so nothing opens while the cards are built.
  const proof = (
    name: 'jsrcPhoto' | 'authCert' | 'credPicAccredit',
    label: string,
    placeholder: string,
    type?: string,
  ) =>
    photo(name, label, `settlement.${name}Full`, {
      picture: plain(settlement, name),
      placeholder,
      template: type ? template(type) : undefined,
    })
  const typedHolder = (label: string, more: Partial<Row>) =>
    typed('accountName', label, holderCodes(draft), { type: (name) => setHolder(form, name), ...more })
  /** follows the legal person's name, where that is known */
  const ownHolder = (label: string, hint: string) =>
    settlement._holderTyped_
      ? typedHolder(label, { hint: '请输入', filter: noChineseNameReg })
      : shown('accountName', label, holderCodes(draft), { hint })
  const numberAndBank = (label = '结算银行卡', more?: Partial<Row>) => [
    typed('accountNo', label, accountNoCodes(draft), {
      type: (number) => setAccountNo(form, number),
      filter: noNumberReg,
      ...more,
    }),
    chosen('bankName', '开户银行', 'merSettleInfo.bankName', () => chooseBank(form)),
  ]

  // The order of the cases matters: type 4 is decided first, whatever `accountType` holds, and the
  // last return takes what no case before it took.
  function account() {
    if (isSmall)
      return [
        paper(),
        proof('jsrcPhoto', '结算人站收银台照', imgZSYT),
        ownHolder('结算人姓名', '同经营者姓名，不可修改'),
        ...numberAndBank(),
      ]
    // Only a corporate account asks for the city and the branch of its bank.
    if (isCorporate(draft))
      return [
        paper('开户许可证/印鉴卡', pic_xkz),
        typedHolder('结算户名', { hint: '默认营业执照名称,可修改' }),
        ...numberAndBank('结算账户', { hint: '请输入' }),
        chosen('_bankCityName_', '开户省市', 'merSettleInfo.bankCityName', () => chooseBankCity(form)),
        chosen('bankBranchName', '开户支行', branchCodes, () => chooseBranch(form)),
      ]
    if (settlement.accountType === '02')
      return [paper(), ownHolder('结算户名', '默认法人姓名,不可修改'), ...numberAndBank()]
    // Here the settler shows papers of their own, with two proofs besides. The name follows the
    // rule of `accountName`, up to 40 characters on one line, instead of the 30 that `personRules`
    // allows.
    return [
      ...papersOf(settler(form), { name: problems.accountName }),
      paper(),
      proof('authCert', '授权书', img_upload_sqs, '1'),
      proof('credPicAccredit', '授权证明', img_upload_scsfz, '2'),
      ...numberAndBank(),
    ]
  }

  // Type 4 is not asked for an account type, and `account` does not need one for it. The address
  // row is meant for type 2 alone.
  return [
    {
      when: !isSmall,
      fields: [
        chosen('accountType', '结算模式', 'merSettleInfo.accountType', () => chooseAccountType(form), {
          value: settleTypeName(settlement.accountType),
        }),
      ],
    },
    {
      title: isSmall ? '经营者信息' : '法人信息',
      tip: isSmall ? prompt('SIGNING_XW_Operator') : undefined,
      needsCertType: true,
      fields: [
        ...papersOf(legalPerson(form)),
        typed('legAddr', '法人居住地址', 'merSettleInfo.legAddr', { when: main.busType === '2' }),
      ],
    },
    { title: '结算信息', needsCertType: true, fields: account() },
  ]
}
