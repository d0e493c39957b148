/*
 * The refused text runs seventeen characters before its first comma, where fifteen still pass.
 */
import { expect, test } from 'vitest'
import { phrased } from './phrased'

test.each([
  ['服务将在成功扣费后生效，请提前做好门店结算款资金规划', 'phrased'],
  ['您的营业执照即将过期,请及时更新,以免影响您的交易！', 'phrased'],
  ['审核通过后方可继续申请开通提现功能，是否进行申请？', false],
])('the lines of "%s"', (text, expected) => expect(phrased(text)).toBe(expected))
