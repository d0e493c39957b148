/*
 * Checks the store and help pages reached from openMine: how many stores an account has decides
 * whether a list comes first, and a question accepts a single vote.
 */
import { expect, test } from './app'
import { arrive, button, go, openMine, row, sent } from './steps'

test('a store log-in reaches its only store at once, and several through a list', async ({ phone }) => {
  await openMine(phone, '13800000010')
  await expect(phone.top.getByRole('heading')).toHaveText('138****0010')
  await go(phone, '我的门店')
  await expect(row(phone, '绑定设备')).toBeVisible()
  await expect(phone.top.getByText('解绑门店')).toBeHidden()
  await go(phone, '所属商户')
  await expect(phone.top.locator('h3')).toHaveText(['商户基础信息'])

  await openMine(phone, '13800000005')
  await go(phone, '我的门店')
  // With two stores their names are listed, and a tap on one leads on to its detail page.
  await expect(phone.top.locator('h2')).toHaveText(['拾光咖啡科技园店', '拾光咖啡后海店'])
  await go(phone, '咖啡角')
  await arrive(phone, 'storeDetail')
})

test('a question takes one vote', async ({ phone, sandbox }) => {
  await openMine(phone)
  await go(phone, '帮助中心')
  // Set before the page is opened, so that its first load fails and 重新加载 has something to do.
  await sandbox.fail({ path: '670001', kind: '999999' })
  await phone.open(`/pages/mine/helper/ProblemInfo?data=${encodeURIComponent('{"url":"2"}')}`)
  await button(phone, '重新加载').tap()
  await button(phone, '无帮助').tap()
  await expect(button(phone, '无帮助')).toHaveAttribute('aria-pressed', 'true')
  await button(phone, '有帮助').tap()
  await phone.back()
  // The later tap on 有帮助 must send nothing: the list has to hold exactly one vote, the one for
  // 无帮助.
  expect(await sent(sandbox, '670002')).toMatchObject([{ ID: '2', TYPE: '1' }])
})
