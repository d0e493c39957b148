/*
 * Checks what differs once isSecondProductLine is true: the credit right and the product named in
 * the agreements.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { standard } from './editions'
import { rightRows, type Place } from './rights/rights'
import { versionLines } from './texts/wording'

// Vitest hoists these mocks above the imports, which versionLines needs because it picks the
// product while its module loads. The other exports of editions stay real.
vi.mock('./editions', async (original) => ({ ...(await original()), isSecondProductLine: true }))
vi.mock('@/settings', () => ({ settings: { openShop: { product: '甲', secondProduct: '乙' } } }))

test.each<[Place, boolean]>([
  ['choice', true],
  ['term', false],
])('at "%s" the credit has no arrow; it can be tapped: %s', (place, taps) =>
  expect(rightRows(standard, place).find(({ kind }) => kind === 'detailType_xdxf')).toMatchObject({
    taps,
    arrow: false,
  }),
)

test('the agreements name the second product', () =>
  expect(JSON.stringify(versionLines)).toContain(`适用产品：${settings.openShop.secondProduct}`))
