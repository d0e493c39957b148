/*
 * Picks the wording from the state a row is in before the tap: a chosen row gets the question for
 * unlinking, one at some desk that for moving. The results fit the `question` rule of `useLinks`,
 * where undefined lets the tap through unasked.
 */
import { deskTitle, deviceName, plateCount, type DeskCashier, type DeskDevice } from '../desks'

// What is asked before a tap links something to a desk or takes it away; undefined: nothing.

export const printerQuestion = '设置后，该收银台交接班完成后将从该台打印设备打印出交接班小票。'

export const platesQuestion = (device: DeskDevice) =>
  plateCount(device) ? `该设备下关联着${plateCount(device)}个码牌，将一并被关联` : undefined

export function deviceQuestion(device: DeskDevice, isChosen: boolean) {
  const name = device.spName || deviceName(device)
  const plates = plateCount(device)
  // This comes before the look at cashName, because a chosen row can name a desk too and would
  // otherwise be asked about moving.
  if (isChosen) return `取消关联设备${name}？${plates ? ` 解绑后其下${plates}个码牌将一并从该收银台解除关联` : ''}`
  if (!device.cashName) return platesQuestion(device)
  return `设备${name}已绑定至${deskTitle(device.cashName)}，重新关联至当前收银台？${plates ? `其下${plates}个码牌一并被关联` : ''}`
}

export function cashierQuestion({ userName = '', cashName }: DeskCashier, isChosen: boolean) {
  if (isChosen) return `取消关联收银员${userName}?`
  return cashName ? `收银员${userName}已关联至${deskTitle(cashName)}，重新关联至当前收银台？` : undefined
}
