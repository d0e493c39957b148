/*
 * Runs `authView` for Alipay through application codes: authorisation "1" turns a pending "01"
 * into the finished view, a missing or empty code counts as "00", and the unknown "99" has no
 * title and offers just a refresh.
 */
import { expect, test } from 'vitest'
import { authView, channelOf } from './channels'

test.each([
  [undefined, undefined, '未申请', '重试 submit', 'certifyByCode'],
  ['', '0', '未申请', '重试 submit', 'certifyByCode'],
  ['01', '0', '申请中', '刷新申请结果 refresh', undefined],
  ['01', '1', '开通成功', '完成 leave', undefined],
  ['02', '0', '待实名认证', '前往支付宝认证 certify', 'refresh'],
  ['03', '0', '待账户验证', '前往支付宝验证 certify', 'refresh'],
  ['04', '0', '开通成功', '完成 leave', undefined],
  ['06', '0', '认证失败', '重试 submit', 'certifyByCode'],
  ['99', '0', undefined, '刷新申请结果 refresh', undefined],
])('the application %s with the authorisation %s is %s', (applyStatus, authStatus, ...expected) => {
  const { title, button, link } = authView({ applyStatus, authStatus }, channelOf('2'))
  expect([title, button.join(' '), link?.[1]]).toEqual(expected)
})
