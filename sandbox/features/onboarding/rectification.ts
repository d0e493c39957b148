import { custIdOf } from '../../data/merchants.ts'
import { api } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { merchantOf } from '../merchants/profiles.ts'

/** Who was asked to update their data: "01" has done so (拾光咖啡福田店), "02" has still to (新桥五金). */
const rectifications = table('rectifications', () => [
  { custId: custIdOf('U1001', 2), rectShowFlag: '01' },
  { custId: custIdOf('U1001', 14), rectShowFlag: '02' },
])

api('/risk/merRect/quryRectSwitch', (context) => {
  const { custId } = merchantOf(context)
  const asked = rectifications(context.db).find((one) => one.custId === custId)
  return { rectSwitch: asked ? '01' : '00', rectShowFlag: asked?.rectShowFlag }
})
