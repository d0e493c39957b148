/*
 * Tells and changes where a login hears of its trades, and which broadcasts it gets. A single
 * `toldBy` field holds the channel, so two channels can never be on at once.
 */
import { gm, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'

/** A login that is bound to the official account. Trades are told there or in the mini program, never in both. */
interface Binding {
  loginName: string
  openId: string
  toldBy: 'account' | 'mini program' | ''
}
const bindings = table<Binding[]>('wechatBindings', () => [
  { loginName: '13800000001', openId: 'oSandbox0000000000000000001', toldBy: 'account' },
  { loginName: '13800000003', openId: 'oSandbox0000000000000000003', toldBy: 'mini program' },
])
const bindingOf = ({ db, user }: SignedIn) => bindings(db).find(({ loginName }) => loginName === user.loginName)

/**
 * In these answers '0' means yes and '1' means no.
 */
const flag = (isSo: boolean) => (isSo ? '0' : '1')

gm('634020', (context) => {
  const binding = bindingOf(context)
  return {
    BIND: flag(!!binding),
    OPEN_ID: binding?.openId ?? '',
    TRANSACTION_PUSH: flag(binding?.toldBy === 'account'),
    APPLET_TRANSACTION_PUSH: flag(binding?.toldBy === 'mini program'),
  }
})

gm('634021', (context) => {
  const binding = bindingOf(context)
  if (!binding) throw refuse('063401', '请先绑定微信公众号')
  // Without this refusal, either position of the switch would silently overwrite the mini
  // program's subscription.
  if (binding.toldBy === 'mini program') throw refuse('063402', '请先关闭小程序订阅消息')
  binding.toldBy = context.p.SWITCH === '0' ? 'account' : ''
})

gm('634010', (context) => {
  const { db, p } = context
  const binding = bindingOf(context)
  // The caller must name the bound `OPEN_ID` as well, so an outdated screen cannot undo a
  // different binding.
  if (!binding || binding.openId !== p.OPEN_ID) throw refuse('063403', '未找到绑定关系')
  // The table gets a new list without this binding; the logins of others stay bound.
  bindings.set(
    db,
    bindings(db).filter((other) => other !== binding),
  )
})

/** by `TYPE`: the account's flag, and what it may be */
const broadcasts: Record<string, [name: string, values: string[]]> = {
  1: ['SPEECH_CLOSE_FLAG', ['0', '1']],
  2: ['VBOX_BROAD', ['0', '1']],
  3: ['BILL_CLOSE_FLAG', ['0', '1', '2']],
}

gm('610012', ({ user, p }) => {
  // An unknown `TYPE` allows no values, so the check below refuses it and no flag without a name
  // is written.
  const [name, values] = broadcasts[p.TYPE] ?? ['', []]
  if (!values.includes(p.FLAG)) throw refuse('061001', '播报设置参数不正确')
  user.accountFlags[name] = p.FLAG
})
