import { api } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { custIdOf } from '../../data/merchants.ts'
import { merchantOf } from '../merchants/profiles.ts'

/** the merchants that have opened no business at all: 青禾眼镜 */
const withoutBusiness = table<string[]>('withoutBusiness', () => [custIdOf('U1001', 17)])

api('/merchant/quota/query', (context) => {
  // "0" is open
  const flag = withoutBusiness(context.db).includes(merchantOf(context).custId) ? '1' : '0'
  return { tranLimitParam: { tranLimitSp: flag, posLimitSp: flag }, withdrawLimitParam: { withdrawLimitSp: flag } }
})
