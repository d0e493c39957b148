import { expect, tapTwice, test } from './app'

test("the page's merchant is the first of the list until the user chooses another", async ({ phone }) => {
  const { top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/index/test?show=usePageMerchant')
  const title = top.getByRole('button', { name: '备用金' })
  await expect(title.locator('small')).not.toBeEmpty()
  const first = top.getByRole('checkbox', { name: await title.locator('small').innerText() }).first()

  await title.tap()
  await top.getByRole('button', { name: '重置' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await expect(phone.toast).toHaveText('请选择商户')
  await phone.back()
  await expect(first).toBeHidden()

  await title.tap()
  await expect(first).toBeChecked()
  await top.getByRole('checkbox', { name: '金源珠宝' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await expect(title).toContainText('金源珠宝')
  await expect(first).toBeHidden()
})

test("a header's menu closes by Escape, by a tap beside it, and with its choice", async ({ phone }) => {
  const { page, top } = phone
  await phone.open('pages/index/test?show=HeaderMenu')
  const [opener, entry] = [top.getByRole('button', { name: '更多' }), top.getByRole('button', { name: '新增商户' })]
  for (const close of [
    () => page.keyboard.press('Escape'),
    () => page.touchscreen.tap(50, 500),
    () => tapTwice(entry),
  ]) {
    await opener.tap()
    await expect(entry).toBeVisible()
    await close()
    await expect(entry).toBeHidden()
  }
  await expect(phone.toast).toHaveText('新增商户')
})

test('reading a paper is no consent', async ({ phone: { top, ...phone } }) => {
  await phone.open('pages/index/test?show=Agreement')
  const tick = top.getByRole('checkbox').first()
  await top.getByRole('button', { name: '《个人信息授权书》' }).tap()
  await expect(phone.toast).toHaveText('《个人信息授权书》')
  await expect(tick).not.toBeChecked()
  await tick.tap()
  await expect(tick).toBeChecked()
})

test('the page that picks merchants needs no arguments', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('v2/pages/selectMrchStroe/V3_MultiSelectMrchStore')
  await expect(phone.top.getByRole('button', { name: '返回' })).toBeVisible()
  await expect(phone.top.getByRole('checkbox', { name: '阿芳花艺' })).toBeVisible()
})

test('the keys lead through the banners, and press the one that is seen', async ({ phone }) => {
  await phone.open('pages/index/test?show=QuorelSwiper')
  const banners = phone.top.locator('.banners').getByRole('button', { includeHidden: true })
  await banners.first().focus()
  await phone.page.keyboard.press('Tab')
  await expect(banners.nth(1)).toBeInViewport({ ratio: 0.99 })
  await phone.page.keyboard.press('Enter')
  await expect(phone.toast).toHaveText('第2张')
})

test('above an open keyboard, the field that is typed into shows between header and buttons', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/simpleOpenShop/purchareServices')
  await phone.page.setViewportSize({ width: 360, height: 380 })
  for (const [label, edge] of [
    ['联系人手机号', 'end'],
    ['建筑面积', 'start'],
  ] as const) {
    const isSeen = await phone.top.getByRole('textbox', { name: label }).evaluate((field, block) => {
      field.scrollIntoView({ block })
      field.focus({ preventScroll: true })
      // as the phone does once its keyboard is there
      field.scrollIntoView({ block: 'nearest' })
      const { x, y, height } = field.getBoundingClientRect()
      return (
        document.elementFromPoint(x + 1, y + 1) === field && document.elementFromPoint(x + 1, y + height - 1) === field
      )
    }, edge)
    expect(isSeen, label).toBe(true)
  }

  // these are in sight themselves
  for (const bar of ['返回', '提交订单申请']) {
    const place = await phone.top.getByRole('button', { name: bar }).evaluate((button) => {
      const content = button.closest('.content')!
      content.scrollTop = 150
      button.focus()
      return content.scrollTop
    })
    expect(place, bar).toBe(150)
  }
})
