/*
 * Pins down how the backend's status codes become pages, views and texts. Each table feeds literal
 * codes, not the named constants, so a wrong value in those constants fails here too. The
 * functions under test are pure, so the rows need no setup and their order does not matter.
 */
import { expect, test } from 'vitest'
import type { OrderDetail, ServiceRecord } from '@/core/stores'
import { auditViewOf, hasFailed, pageOf, reviewOf, showUpdate, timeInstruction } from './states'

// The service status counts only once the mode is '4': with mode '3' an expired service still
// leads to auditResult. The unknown mode '7' ends there as well.
test.each<[ServiceRecord, string]>([
  [{ MODE_STATUS: '0' }, 'UnOpen'],
  [{ MODE_STATUS: '1' }, 'auditResult'],
  [{ MODE_STATUS: '2', IS_CHK: '0' }, 'auditResult'],
  [{ MODE_STATUS: '2', IS_CHK: '1' }, 'UnOpen'],
  [{ MODE_STATUS: '3', SERVICE_STATUS: '3' }, 'auditResult'],
  [{ MODE_STATUS: '4', SERVICE_STATUS: '1' }, 'Opened'],
  [{ MODE_STATUS: '4', SERVICE_STATUS: '2' }, 'auditResult'],
  [{ MODE_STATUS: '4', SERVICE_STATUS: '3' }, 'Opened'],
  [{ MODE_STATUS: '4', SERVICE_STATUS: '4' }, 'UnOpen'],
  [{ MODE_STATUS: '4', SERVICE_STATUS: '5' }, 'Opened'],
  [{ MODE_STATUS: '7' }, 'auditResult'],
])('%j leads to %s', (record, page) => expect(pageOf(record)).toBe(page))

// Given an order, its AUDIT_STATUS_SJ alone selects the view, and the record adds only IS_D0. So
// mode '4' reads as opened without an order, but as auditing with an upgrade at '0'. An empty
// order shows as failed yet is not acknowledged, since no failure was reported.
test.each<[ServiceRecord, OrderDetail | undefined, string, boolean]>([
  [{ MODE_STATUS: '1' }, undefined, 'auditing', false],
  [{ MODE_STATUS: '2' }, undefined, 'failed', true],
  [{ MODE_STATUS: '3', PACKAGE_VERSION: '1', IS_D0: '1' }, undefined, 'opened', false],
  [{ MODE_STATUS: '3', PACKAGE_VERSION: '2' }, undefined, 'passed', false],
  [{ MODE_STATUS: '3', PACKAGE_VERSION: '2', IS_D0: '1' }, undefined, 'passedD0', false],
  [{ MODE_STATUS: '4' }, undefined, 'opened', false],
  [{ MODE_STATUS: '7' }, undefined, 'failed', false],
  [{ MODE_STATUS: '4' }, { AUDIT_STATUS_SJ: '0' }, 'auditing', false],
  [{ MODE_STATUS: '4', PACKAGE_VERSION: '1' }, { AUDIT_STATUS_SJ: '1' }, 'passed', false],
  [{ MODE_STATUS: '4', IS_D0: '1' }, { AUDIT_STATUS_SJ: '1' }, 'passedD0', false],
  [{ MODE_STATUS: '4' }, { AUDIT_STATUS_SJ: '2' }, 'failed', true],
  [{ MODE_STATUS: '4' }, {}, 'failed', false],
])('%j with the upgrade %j shows as %s; acknowledged: %s', (record, order, view, isAcknowledged) =>
  expect([auditViewOf(record, order), hasFailed(record, order)]).toEqual([view, isAcknowledged]),
)

// Only '0' means off and '?' unsure; another value such as '2' reads as renewing. Renewal is
// ignored once the term is over, and a waiting term has no line.
test.each([
  ['1', '2', '2026.03.31将自动续费'],
  ['1', '0', '2026.03.31 到期'],
  ['1', '?', '续费状态待确认'],
  ['3', '1', '服务已于2026.03.31过期'],
  ['5', '1', '服务已于2026.03.31终止'],
  ['2', '1', ''],
])('a term in state %s with renewal %s reads "%s"', (SERVICE_STATUS, AUTO_RENEWAL, line) =>
  expect(timeInstruction({ SERVICE_STATUS, AUTO_RENEWAL, SERVICE_DEADLINE_TIME: '20260331' })).toBe(line),
)

// A failed upgrade shows until it is acknowledged, and another is offered either way. One that has
// passed withdraws the offer, as does a term that is over.
test.each<[OrderDetail, string | undefined, boolean | undefined, boolean]>([
  [{ AUDIT_STATUS_SJ: '0' }, '升级审核中', true, true],
  [{ AUDIT_STATUS_SJ: '1', BILLING_STATUS_SJ: '1' }, '升级成功, 次月生效', false, false],
  [{ AUDIT_STATUS_SJ: '1' }, '升级通过, 待扣费', true, false],
  [{ AUDIT_STATUS_SJ: '2', IS_CHK_SJ: '0' }, '升级失败', true, true],
  [{ AUDIT_STATUS_SJ: '2', IS_CHK_SJ: '1' }, undefined, undefined, true],
  [{}, undefined, undefined, true],
  [{ AUDIT_STATUS_SJ: '1', DETAIL_ID_SJ: '' }, undefined, undefined, true],
  [{ AUDIT_STATUS_SJ: '0', SERVICE_STATUS: '3' }, undefined, undefined, false],
])('the upgrade %j reads %s; taps: %s; another is offered: %s', (fields, ...shown) => {
  // The row's fields come last, so they can replace the defaults, as the last row does with
  // SERVICE_STATUS '3'.
  const order = { SERVICE_STATUS: '1', DETAIL_ID_SJ: 'SV2', ...fields }
  expect([reviewOf(order)?.text, reviewOf(order)?.taps, showUpdate(order)]).toEqual(shown)
})
