import type { Route } from '@playwright/test'
import { expect, type Phone } from '../app'
import { answer, arrive, go, openTool, row, tick } from '../steps'

/** As a manager or an owner, who gets a hint first. */
export async function openHandover(phone: Phone, account: string) {
  await phone.signIn(account)
  await openTool(phone, '交接班')
  await answer(phone, '管理员和店长', '我知道了')
}

export async function chooseDesk(phone: Phone, name: string) {
  await go(phone, phone.top.getByRole('button', { name: /^收银台/ }))
  await go(phone, tick(phone, name))
  await expect(row(phone, '开始时间')).toContainText('2026-03-16')
}

/** in the header's sheet */
export async function chooseMerchant(phone: Phone, name: string) {
  await phone.top.locator('.navbar .title').tap()
  const field = phone.top.getByRole('searchbox')
  await field.fill(name)
  await field.press('Enter')
  await expect(phone.top.getByRole('dialog').getByRole('checkbox')).toHaveCount(1)
  await tick(phone, name).tap()
  await answer(phone, name)
  await expect(phone.top.locator('.navbar .title')).toContainText(name)
}

export const atReceipt = async (phone: Phone) => {
  await arrive(phone, '/recordsDetails')
  await expect(phone.top.getByText('总金额(元)')).toBeVisible()
}

/** Keeps the next request to this path back, while later ones pass; `letGo` ends when its answer is in. */
export async function overtake({ page }: Phone, path: string) {
  const kept: Route[] = []
  await page.route(
    (url) => url.pathname.includes(path),
    (route) => void kept.push(route),
    { times: 1 },
  )
  return {
    hasLeft: () => expect.poll(() => kept.length).toBe(1),
    async letGo() {
      await kept[0]!.continue()
      await (await kept[0]!.request().response())!.finished()
    },
  }
}
