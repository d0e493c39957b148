/*
 * Takes a merchant's application from the first check to the verdict. A token is issued for a new
 * or a refused merchant, steps are checked as they are filled in, a contract is drawn up and its
 * code sent where one is needed, and the submission spends the token, files the dossier and puts
 * the merchant under review. The status is `'1'` under review, `'2'` approved and `'3'` refused.
 */
import { merchant as newMerchant } from '../../data/merchants.ts'
import type { Merchant } from '../../data/types.ts'
import { api, notices, refuse, steering, type SignedIn } from '../../handlers.ts'
import { sendSmsCode, useSmsCode } from '../../smsCodes.ts'
import { table } from '../../tables.ts'
import { issueToken, tokenOf } from '../merchants/changeTokens.ts'
import { merchantOf, mustBeOwner, profileOf } from '../merchants/profiles.ts'
import { check } from './checks.ts'
import { agentOf } from './codes.ts'
import { dossierOf, fileDossier, withPayload } from './dossiers.ts'

api('/merchant/signPreCheck', (context) => {
  const { agentCode, custId = '' } = context.p
  mustBeOwner(context)
  // Called only for its refusal of an unknown agent; the result is not needed yet.
  agentOf(agentCode)
  if (custId && merchantOf(context).usrStatus !== '3') throw refuse('152203', '商户当前状态不可修改')
  return issueToken(context, custId)
})

/** What a payload applies for, once it has passed the checks: a new merchant, or a refused one once more. */
function application(context: SignedIn, upTo?: number) {
  const { custId } = context.p.merCommonInfo
  const known = custId ? merchantOf(context, custId) : undefined
  // A refused merchant starts from what is on file, so its payload may leave fields out; a new one
  // starts from nothing.
  const dossier = withPayload(known ? dossierOf(context.db, known) : {}, context.p)
  check(dossier, upTo)
  return { known, dossier }
}

// The flag counts the steps to run: `'2'` checks the first and the second. `void` drops the
// result, so passing answers without data.
api('/merchant/stepCheck', (context) => void application(context, Number(context.p.merVerifyInfo.stepCheckFlag)))

/** By contract number, the phone of him who is to sign. */
const contracts = table<Map<string, string>>('contracts', () => new Map())

api('/merchant/contract/apply', (context) => {
  const { db, origin } = context
  const { dossier } = application(context)
  const cntNo = `HT${220001 + contracts(db).size}`
  // The phone is kept as it was at this moment. A later payload with another phone does not change
  // who receives the code.
  contracts(db).set(cntNo, dossier.phone)
  const agreementListList = ['特约商户支付服务协议', '电子签名授权书'].map((name, i) => ({
    agreementFileName: `《${name}》`,
    agreementUrl: `${origin}/sandbox/pages/${cntNo}-${i + 1}.pdf?${new URLSearchParams({ 名称: name })}`,
  }))
  return { cntNo, agreementListList }
})

function signerOf({ db }: SignedIn, cntNo: string) {
  const phone = contracts(db).get(cntNo)
  if (!phone) throw refuse('152204', '签约申请不存在，请返回后重试')
  return phone
}

api('/merchant/contract/sendSms', (context) => sendSmsCode(context, signerOf(context, context.p.cntNo), 'contract'))

function addMerchant({ db, user, p }: SignedIn) {
  // The suffix is the number of merchants before this one joins: with 42 there, the id ends in
  // 042.
  const custId = `826440358229${String(db.merchants.length).padStart(3, '0')}`
  const made = newMerchant(custId, user, { usrStatus: '1', isNew: true, custPlatType: p.merCommonInfo.prodLineId })
  db.merchants.push(made)
  return made
}

api('/merchant/incoming', (context) => {
  const { db, p } = context
  const { incomingToken, signType, cntNo, code } = p.merVerifyInfo
  const token = tokenOf(context, incomingToken)
  // Must come before the comparison below. Spending the token writes the new id into it, while a
  // repeated payload for a new merchant still has an empty one, and would be refused as a mismatch
  // instead of being told its `custId`.
  if (token.isSpent) return notices(['该申请已提交，请勿重复提交'], { custId: token.custId })
  if (token.custId !== p.merCommonInfo.custId) throw refuse('152205', '申请与商户不符，请返回后重新进入')
  const { known, dossier } = application(context)
  const { isAxqSign, remarks } = agentOf(dossier.agentCode)
  // Everything that can refuse comes before the first write, so after a wrong code the token is
  // unspent and no merchant was added.
  if (isAxqSign || signType === '1') useSmsCode(context, signerOf(context, cntNo), 'contract', code)

  const merchant = known ?? addMerchant(context)
  const { custId } = merchant
  Object.assign(token, { custId, isSpent: true })
  merchant.usrStatus = '1'
  fileDossier(db, merchant, dossier)
  profileOf(db, merchant).notThrowReason = ''
  // An empty list of remarks is truthy too, so agent `A7` is answered with notices that hold none.
  return remarks ? notices(remarks, { custId }) : { custId }
})

/** { refName or custId, refusal? }: approves an application, or refuses it with that reason. */
steering('reviewApplication', ({ db, p }) => {
  const isMeant = ({ custId, refName }: Merchant) => custId === p.custId || refName === p.refName
  // Only merchants under review are searched, so a verdict cannot be given twice without a new
  // submission in between.
  const merchant = db.merchants.find((one) => one.usrStatus === '1' && isMeant(one))
  if (!merchant) throw new Error('No such merchant is under review')
  merchant.usrStatus = p.refusal ? '3' : '2'
  profileOf(db, merchant).notThrowReason = p.refusal ?? ''
})
