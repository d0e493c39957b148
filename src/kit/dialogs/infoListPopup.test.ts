/*
 * Sends lists of notices to the popup as page events and checks which button each list gets and
 * what the popup emits.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick } from 'vue'
import { EncryptionUtils } from '@/core/crypto'
import { seen, showPage } from '@/kit/testPage'
import { emit } from '@/platform/pages'
import QVInfoListPopup from './QVInfoListPopup.vue'

test('each list of notices has its own buttons', async () => {
  const heard: unknown[] = []
  const listeners = {
    onDialogClosed: () => heard.push('closed'),
    onDialogConfirm: (code: string) => heard.push(code),
  }
  await showPage(defineComponent(() => () => h(QVInfoListPopup, listeners)))
  const arrive = async (...list: object[]) => {
    emit(`service-error-list_${EncryptionUtils.md5.encrypt('test')}`, list)
    await nextTick()
  }
  const tap = async (text: string, expected: string) => {
    seen(text)!.click()
    await vi.waitFor(() => expect(heard.at(-1)).toBe(expected))
  }

  // A single notice with a code is confirmed with that code. Of two notices, one without a code,
  // the texts are numbered and joined, and the button only closes.
  await arrive({ noticeText: '请先完成认证', noticeCode: '10' })
  await tap('去处理', '10')
  await arrive({ noticeText: '证件已过期', noticeCode: '10' }, { noticeText: '名称有误' })
  expect(seen('1.证件已过期\n2.名称有误')).toBeDefined()
  await tap('我知道了', 'closed')
  // The whole record is compared, so a confirm that also reported a close would fail.
  expect(heard).toEqual(['10', 'closed'])
})
