import { expect, test, vi } from 'vitest'
import { useAppMenuTree } from '@/core/stores'
import { app } from '@/platform/pages'
import { openAiAssistant } from './tabs'

test('the assistant opens as the menu tree says, and also without it', () => {
  const open = vi.spyOn(app, 'open').mockResolvedValue(true)
  const opened = () => open.mock.lastCall?.[1]?.query as { url: string; title: string }
  openAiAssistant()
  expect(opened().title).toBe('小栎秒哒')
  expect(opened().url).toContain('/assistant?adType=AI&')

  const component = 'adType=SHOP&webViewType=0'
  const children = [{ menuAccess: 'TMR_SY_XYMD', component }]
  useAppMenuTree().appMenuTree = [{ menuAccess: 'TMR_SY', children }]
  openAiAssistant()
  expect(opened().url).toContain(`/assistant?${component}&`)
})
