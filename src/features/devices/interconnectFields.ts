import { EquipFunCodes, secondPartOf, type DeviceRow } from './device'

/** The device whose links are set up, and their direction. */
export interface InterconnectSubject {
  /** `FunTypeAssociate` or `FunTypePayment` */
  funSearchType?: string
  funEquipSn?: string
  funEquipType?: string
  funAllinoneType?: string
  /** the serial of its second part */
  funAllinoneEquipSn?: string
}

/** The payments of `equipSn` are printed or announced by `refEquipSn`. */
export interface InterconnectRecord {
  equipSn?: string
  equipType?: string
  refEquipSn?: string
  refEquipType?: string
  printStatus?: string
  broadcastStatus?: string
}

const secondPart = ({ funAllinoneType, funAllinoneEquipSn }: InterconnectSubject) =>
  secondPartOf({ allinoneType: funAllinoneType, spNo: funAllinoneEquipSn, termSn: funAllinoneEquipSn })

/** Asks for the devices that it can be linked with. Of an all-in-one, the plate sends and the second part receives. */
export function candidateFields(subject: InterconnectSubject) {
  const { funSearchType, funEquipSn } = subject
  const receiver = funSearchType === EquipFunCodes.FunTypePayment && secondPart(subject)
  return {
    ...subject,
    ...(receiver && { funEquipSn: receiver.equipSn, funEquipType: receiver.equipType, funAllinoneEquipSn: funEquipSn }),
    opScene: '11',
    equipType: funSearchType === EquipFunCodes.FunTypeAssociate ? ['1', '2', '3'] : ['2', '3'],
  }
}

/** Its link with one of those devices. */
export function interconnectRecord(subject: InterconnectSubject, row: DeviceRow): InterconnectRecord {
  const own = { equipSn: subject.funEquipSn, equipType: subject.funEquipType }
  const [sender, receiver] =
    subject.funSearchType === EquipFunCodes.FunTypeAssociate
      ? [own, secondPartOf(row) ?? row]
      : [row, secondPart(subject) ?? own]
  return {
    equipSn: sender.equipSn,
    equipType: sender.equipType,
    refEquipSn: receiver.equipSn,
    refEquipType: receiver.equipType,
    printStatus: row.printStatus,
    broadcastStatus: row.broadcastStatus,
  }
}
