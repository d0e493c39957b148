/*
 * Checks how certificates are renewed, starting from the list of merchants that are due, from the
 * older form for one merchant and from the home page. Photos go in through `photograph`; `give`
 * adds a wait for the uploaded picture and so fits only photos that are meant to be accepted. The
 * tests compare the messages on screen and, where something is submitted, the fields that reach
 * the sandbox.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { arrive, button, go, inDialog, row, sent } from './steps'
import { choosePhoto, tile } from './steps/photos'

/**
 * A stem and not a whole route: with ListPage added it opens the list, with Page and a CUST_ID the
 * form of one merchant.
 */
const older = '/pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdate'

/** `word` tells the sandbox whose document it is. */
const photograph = (phone: Phone, name: string, word?: string) =>
  choosePhoto(phone, tile(phone, name).getByText(name), word)
async function give(phone: Phone, name: string, word?: string) {
  await photograph(phone, name, word)
  await expect(tile(phone, name).locator('img')).toHaveAttribute('src', /sandbox\/files/)
}

test("three certificates are renewed, first with a stranger's photo, and leave the list", async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000001')
  await phone.open(`${older}ListPage`)
  await sandbox.fail({ path: '/mhtmanger/queryMerUserShowByTypes', kind: '999999' })
  await go(phone, '立即更新')
  await button(phone, '重新加载').tap()
  await photograph(phone, '营业执照', '他人')
  await expect(phone.top.getByText('营业执照的名称或编号与商户登记的不一致')).toBeVisible()
  await go(phone, '重新上传')
  // The refused photo must not have stayed in its place, so submitting now has to complain about
  // an empty one.
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('营业执照照片为空，请重新上传')
  await photograph(phone, '营业执照', '模糊')
  await expect(phone.toast).toHaveText('识别失败')

  for (const name of ['营业执照', '法人身份证正面', '法人身份证反面', '结算人身份证反面']) await give(phone, name)
  await give(phone, '结算人身份证正面', '结算人')
  await expect(row(phone, '执照有效期')).toContainText('2018-05-21至长期')
  await tapTwice(button(phone, '提交'))
  await arrive(phone, 'ListPage')
  await expect(phone.top.getByText('商户简称：')).toHaveText([/百味干货/, /青禾眼镜/])
  const path = expect.stringMatching(/^merchant\//)
  // The array also fixes the length, so the two taps on 提交 must have produced a single request.
  expect(await sent(sandbox, 'updateCert')).toMatchObject([
    { busPhotoFront: path, credPhotoBack: path, credPicF: path, credStartDate: '20160308', accCredEndDate: '22000101' },
  ])
})

test('the older page compares by itself, and sends the dates that were confirmed', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await sandbox.fail({ path: '630021', kind: '999999' })
  await phone.open(`${older}Page?CUST_ID=826440358010017`)
  await button(phone, '重新加载').tap()
  await photograph(phone, '法人身份证正面', '他人')
  await expect(phone.top.getByText('法人姓名/身份证号与变更前不一致')).toBeVisible()
  await go(phone, '重新上传')
  await give(phone, '法人身份证正面')
  await give(phone, '法人身份证反面')
  await expect(row(phone, '有效期')).toContainText('20160308至长期')

  // The dates read from the photo come without hyphens. Confirming them in the picker turns
  // 20160308 into 2016-03-08, and the request must carry that confirmed form.
  await row(phone, '有效期').tap()
  await inDialog(phone, '确认').tap()
  await expect(row(phone, '有效期')).toContainText('2016-03-08至长期')
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('提交成功')
  expect(await sent(sandbox, '630022')).toMatchObject([{ CRED_START_DATE: '2016-03-08', CRED_END_DATE: '长期' }])
})

test('a validity must begin before it ends, and two taps on a caption open the album once', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open(`${older}Page?CUST_ID=826440358010016`)
  await row(phone, '执照有效期').tap()
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择开始时间和结束时间')
  // The locator is resolved anew at each tap. It takes the option already selected, first for the
  // start and then for the end, and the form refuses the pair: the start has to lie before the
  // end.
  const today = phone.top.getByRole('option', { selected: true }).first()
  await today.tap()
  await inDialog(phone, '结束时间').tap()
  await today.tap()
  await expect(inDialog(phone, '结束时间')).toBeHidden()
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toHaveText('开始时间不能大于结束时间')
  await inDialog(phone, '长期').tap()
  await inDialog(phone, '确认').tap()
  await expect(row(phone, '执照有效期')).toContainText(/\d至长期/)

  // The choosers are counted but never given a file, so 提交 must still find the photo missing.
  // Waiting for that toast also leaves time for a second chooser to show up before the count is
  // read.
  let albums = 0
  phone.page.on('filechooser', () => albums++)
  await tapTwice(tile(phone, '营业执照').getByText('营业执照'))
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('营业执照照片为空，请重新上传')
  expect(albums).toBe(1)
})

test("the home page's reminder leads to the merchants that are due", async ({ phone }) => {
  await phone.signIn('13800015002')
  await go(phone, '去更新')
  await expect(phone.top.getByText('商户简称：')).toHaveText([/远山茶铺/, /远山山货行/])
  await go(phone, '立即更新')
  await expect(phone.top.locator('h3')).toHaveText(['营业执照'])
})
