import { deviceKinds } from '../../data/devices.ts'
import type { DeviceKind } from '../../data/types.ts'
import { api, refuse } from '../../handlers.ts'
import type { Notice } from '../../answers.ts'

interface Agent {
  /** "0" nothing to sign, "1" a contract, by SMS where `isAxqSign` is "1"; "2" is a way that the app does not go */
  signType: string
  isAxqSign?: '1'
  /** his merchants are made, and yet the submission is answered with these notices */
  remarks?: (string | Notice)[]
}

const agents: Record<string, Agent> = {
  A1: { signType: '0' },
  A2: { signType: '1', isAxqSign: '1' },
  A3: { signType: '1' },
  A4: { signType: '2' },
  A5: { signType: '0', remarks: ['门头照片需人工复核', '审核预计延长1个工作日'] },
  A6: { signType: '0', remarks: [{ noticeText: '您名下有长期未使用的商户，请前往小程序处理', noticeCode: '10' }] },
  A7: { signType: '0', remarks: [] },
}

export function agentOf(agentCode: string) {
  if (!Object.hasOwn(agents, agentCode)) throw refuse('152202', '服务商不存在')
  return agents[agentCode]!
}

const manager = (agentCode: string, prodlineId = 'B') => ({
  codeType: '1',
  agentCode,
  prodlineId,
  manId: `M${agentCode}`,
})
function device(agentCode: string, prodlineId: string, kind?: DeviceKind) {
  const { terModel, terTypeName: terName } = kind ? deviceKinds[kind] : { terModel: '', terTypeName: '' }
  return {
    codeType: '2',
    agentCode,
    prodlineId,
    shareNo: `P${agentCode}`,
    brand: kind ? '联创' : '',
    terModel,
    terName,
  }
}

const codes: Record<string, object> = {
  KH0001: manager('A1'),
  KH0002: manager('A1', 'C'),
  KH0003: manager('A2'),
  KH0004: manager('A3'),
  KH0005: manager('A4'),
  KH0006: manager('A5'),
  KH0007: manager('A6'),
  KH0008: manager('A7'),
  N91022000001: device('A1', 'B', 'terminal'),
  MP22000002: device('A1', 'C', 'plate'),
  M6022000003: device('A1', 'B'),
  N91022000004: device('A2', 'B', 'terminal'),
}

/** Behind a question mark a code may bear the time at which it was made. */
api('/merchant/getShareCodeInfo', ({ p }) => {
  const [id] = p.shareId.split('?')
  if (!Object.hasOwn(codes, id)) throw refuse('152201', '无法识别该二维码，请核对后重新扫描')
  return { ...codes[id], ...(!id.startsWith('KH') && { equipSn: id }) }
})

api('/merchant/signWayCheck', ({ p }) => {
  const { signType, isAxqSign = '0' } = agentOf(p.agentCode)
  return { signType, isAxqSign, axqSignResignFlag: p.custId ? '1' : '0' }
})
