/*
 * Serves the yearly network fee of devices: whether one applies, its wording, the stages and their
 * payments. The stages are the same fixed three for devices with a fee; stagesOf turns them into
 * dated records for the device asked about. Both lists draw on it, so a stage's paid sum matches
 * its single payments.
 */
import type { Device } from '../../data/types.ts'
import { api, page, type SignedIn } from '../../handlers.ts'
import { deviceOf, speakingKind } from './records.ts'
import { deviceDetail } from './settings.ts'

/** of a stage, in yuan */
const needFee = 60

/** A stage is a year; the newest comes first. Its payments: how many days after its start, yuan, pay way. */
const stages = [
  { stage: '3', termStatus: '00', payments: [[0, 12.5, '2']] },
  {
    stage: '2',
    termStatus: '01',
    payments: [
      [40, 10, '3'],
      [9, 10, '9'],
      [2, 20, '11'],
      [0, 20, '1'],
    ],
  },
  { stage: '1', termStatus: '02', payments: [[0, 60, '2']] },
] as const

const hasFee = (device: Device) => !['plate', 'phonePos', 'printer', 'register'].includes(speakingKind(device))

deviceDetail((_, device) => hasFee(device) && { isShowScheduleNo: '1' })

function stagesOf(context: SignedIn) {
  const device = deviceOf(context, context.p.sn)
  return (hasFee(device) ? stages : []).map(({ stage, termStatus, payments }, yearsAgo) => {
    // `yearsAgo` is the place in `stages`, so the array must stay newest first: seeded in March
    // 2026, they start in 2026-03, 2025-03 and 2024-03.
    const start = context.db.seededAt.startOf('month').subtract(yearsAgo, 'year')
    const records = payments.map(([days, yuan, feePayWay]) => {
      // A payment 9 days after 2025-03-01 falls on 20250310.
      const day = start.add(days, 'day').format('YYYYMMDD')
      const payStatusDesc = termStatus === '02' ? '已退款' : '缴费成功'
      return { day, orderNo: `WL${day}${device.equipSn.slice(-8)}`, netFee: yuan.toFixed(2), feePayWay, payStatusDesc }
    })
    return { stage, termStatus, stageTimeStart: start.format('YYYY-MM'), records }
  })
}

/** Nobody has written one for scan boxes. */
api('/policy/tacticNetFee/chargeDescBySn', (context) => {
  const device = deviceOf(context, context.p.sn)
  if (!hasFee(device) || device.kind === 'scanBox') return {}
  return { chargeDesc: `本设备内置物联网卡，网络通讯费为每年${needFee}元，自开始计费月份起随交易分次收取，缴清为止。` }
})

api('/policy/tacticNetFee/netFeeMerList', (context) => {
  const rows = stagesOf(context).map(({ records, ...stage }) => ({
    ...stage,
    needFee: needFee.toFixed(2),
    payFee: records.reduce((sum, { netFee }) => sum + Number(netFee), 0).toFixed(2),
  }))
  return page(rows, context.p)
})

api('/policy/tacticNetFee/netFeeStagePayList', (context) => {
  // Days compare as text, so the defaults "0" and "9" enclose a date such as 20250310; both bounds
  // are inclusive.
  const { stage, orderTimeStart = '0', orderTimeEnd = '9' } = context.p
  // An unknown stage, or a device without a fee, gives an empty page.
  const records = stagesOf(context).find((one) => one.stage === stage)?.records ?? []
  return page(
    records.filter(({ day }) => day >= orderTimeStart && day <= orderTimeEnd),
    context.p,
  )
})
