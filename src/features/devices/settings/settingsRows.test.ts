/*
 * Checks which rows and cards the settings page offers for a kind of device, and what a tap on
 * them opens. `setUp` builds the cards from a small default device with the case's own fields laid
 * over it, and replaces the acts with mocks. The tests then compare labels, or tap a row and read
 * the query that reached `open`. The last test covers the receipt codes, which need no cards.
 */
import { expect, test, vi } from 'vitest'
import { feedback } from '@/platform/feedback'
import { posNameTypeOf, receiptChoice, type DeviceDetail, type SetupArgs } from './deviceDetail'
import { settingsOf } from './settingsRows'

/**
 * The default device has a fee number, an owner and `equipType` "2", but no group code, no store
 * and no right to change one. A case therefore names only what makes it differ.
 */
function setUp(args: Partial<SetupArgs>, detail: Partial<DeviceDetail> = {}, isOwner = true) {
  const acts = {
    open: vi.fn(),
    rename: vi.fn(),
    editRemark: vi.fn(),
    switchOwnAmount: vi.fn(),
    readActivation: vi.fn(),
  }
  const cards = settingsOf(
    { equipSn: 'A', custId: 'C1', isShowScheduleNo: '1', ...detail },
    {
      args: { serialNo: 'A', deviceType: '', equipType: '2', allinoneType: '', allinoneEquipSn: '', ...args },
      isOwner,
      acts,
    },
  )
  // Labels are compared in this order, so a row that moves to another card fails a test as well.
  const rows = [...cards.basics, ...cards.interconnect, ...cards.services]
  const row = (label: string) => rows.find((one) => one.label === label)
  return {
    row,
    shown: [...rows.map((one) => one.label), cards.isPrinter && '打印机', cards.hasReceipt && '小票'].filter(Boolean),
    // Gives the second argument of the latest `open`, or undefined where the tap opened nothing. A
    // row that is absent or has no tap makes it throw.
    queryOf(label: string) {
      row(label)!.tap!()
      return acts.open.mock.lastCall?.[1]
    },
  }
}

const sends = '在其他设备上打印或播报'
const box = { broadcastFun: '1', patoisStatus: '1', broadcastStatus: '1' }
const speaks = '播报其他设备交易 语音包 营销播报'

// `slice(1)` drops the alias, which every device has. The fee is on by default, so its absence
// comes from the group: "4" is not among those with a fee. A phone in group "7" would have a
// receipt and a fee by its group, and loses both for being a phone.
test.each<[string, Partial<SetupArgs>, Partial<DeviceDetail>, string]>([
  ['a plate', { deviceType: '6' }, {}, `固定金额 强制备注 ${sends}`],
  ['one with amounts', { deviceType: '6' }, { codeAmts: '1;2' }, `固定金额 是否允许顾客自行输入金额 强制备注 ${sends}`],
  ['a terminal', { deviceType: '7' }, { activation: {} }, `${sends} 终端激活认证 网络服务费 小票`],
  ['one that is asked about', { deviceType: '7' }, { activation: 'due' }, `${sends} 终端激活认证 网络服务费 小票`],
  ['one without a fee', { deviceType: '1' }, { isShowScheduleNo: '0' }, `${sends} 小票`],
  ['a scan box', { deviceType: '3' }, {}, `${sends} 网络服务费`],
  ['a register', { deviceType: '4' }, { printFun: '1', broadcastFun: '1' }, `${sends} 打印或播报其他设备交易`],
  ['a printer', { deviceType: 'b-2', equipType: '1' }, { printFun: '1' }, '打印其他设备交易 打印机'],
  ['a sound box', { deviceType: 'b-3', equipType: '1' }, box, `${speaks} 网络服务费 网络配置`],
  [
    'a plate with a box',
    { deviceType: '6', allinoneType: '1' },
    box,
    `固定金额 强制备注 ${sends} ${speaks} 网络服务费 网络配置`,
  ],
  ['a plate with a POS', { deviceType: '6', allinoneType: '2' }, {}, `固定金额 强制备注 ${sends} 小票`],
  ['a phone', { deviceType: '6' }, { terModel: '手机POS' }, ''],
  ['a phone among the terminals', { deviceType: '7' }, { terModel: '手机POS', activation: {} }, '终端激活认证'],
])('beside its alias, %s has its own rows', (_, args, detail, rows) =>
  expect(setUp(args, detail).shown.slice(1).join(' ')).toBe(rows),
)

// An owner with the right to change sees the row even without a store, to choose one. Anyone else
// sees it only when there is a name to read.
test.each([
  [true, '1', '', 'changes'],
  [true, '0', '总店', 'reads'],
  [false, '1', '总店', 'reads'],
  [false, '1', '', 'none'],
])('owner %s, store power %s, store "%s": %s', (isOwner, storePower, storeName, may) => {
  const row = setUp({}, { storePower, storeName }, isOwner).row('绑定门店')
  expect(row ? (row.tap ? 'changes' : 'reads') : 'none').toBe(may)
})

test('no store is chosen for a device that is not named', () => {
  expect(setUp({ equipType: '' }, { storePower: '1' }).queryOf('绑定门店')).toBeUndefined()
  expect(feedback.$toastText).toBe('数据异常，请重新进入当前页面')
})

test('an all-in-one is activated by its POS and speaks by its box', () => {
  const activation = { needAuth: '1', dayAuthTimes: '3', authType: '1' }
  const pos = setUp({ allinoneType: '2' }, { termSn: 'pos', recashNo: 'P1', activation })
  // The serial is the `termSn` "pos", not the "A" that the page was opened with.
  expect(pos.queryOf('终端激活认证')).toEqual({
    canAuthTimes: '3',
    mode: 'double',
    mrchNo: 'C1',
    serialNo: 'pos',
    polId: 'P1',
  })
  // `soundBoxSerial` goes by the `allinoneType` of the detail, not by that of the arguments, so
  // the case sets both.
  const speaker = setUp({ allinoneType: '1' }, { ...box, allinoneType: '1', spNo: 'box' })
  expect(speaker.queryOf('语音包')).toEqual({ equipSn: 'box' })
  expect(speaker.queryOf('营销播报')).toEqual({ equipSn: 'box', custId: 'C1' })
})

// `toEqual` would fail on a `tap`, so this also holds that the row leads nowhere.
test('an activated terminal only says so', () =>
  expect(setUp({}, { activation: { needAuth: '0' } }).row('终端激活认证')).toEqual({
    label: '终端激活认证',
    value: '已认证',
    tone: 'good',
  }))

test.each([
  ['方言-粤语-女声', '粤语'],
  ['普通话', '普通话'],
  ['方言-', '方言-'],
])('the voice pack %s reads %s', (lgName, name) =>
  expect(setUp({}, { ...box, lgName }).row('语音包')?.value).toBe(name),
)

test.each([
  [undefined, '03'],
  ['02', '04'],
  ['03', '01'],
  ['04', '02'],
])("the store's name switched on a receipt of type %s makes %s", (before, after) => {
  // "02" is the registered name without the store; with it the sum is 2 + 2, so "04".
  const choice = receiptChoice(before)
  expect(posNameTypeOf({ ...choice, withStore: !choice.withStore })).toBe(after)
})
