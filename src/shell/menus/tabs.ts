import { getMenuNode } from '@/core/stores'
import type { TabBarItem } from '@/kit/chrome'
import { settings } from '@/settings'
import { openMessageLink } from '@/shell/links/messageLinks'

export const homeTabItem: TabBarItem = {
  text: '首页',
  pagePath: 'v2/pages/home/index',
  iconPath: 'tab-home',
  selectedIconPath: 'tab-home-on',
}
export const toolsTabItem: TabBarItem = {
  text: '经营工具',
  pagePath: 'v2/pages/workbenches/workbenchIndex',
  iconPath: 'tab-tools',
  selectedIconPath: 'tab-tools-on',
}
export const messageTabItem: TabBarItem = {
  text: '消息',
  pagePath: 'pages/message/index_____',
  iconPath: 'tab-messages',
  selectedIconPath: 'tab-messages-on',
}
export const mineTabItem: TabBarItem = {
  text: '我的',
  pagePath: 'v2/pages/mine/index',
  iconPath: 'tab-mine',
  selectedIconPath: 'tab-mine-on',
}
const assistantItem: TabBarItem = { text: '', pagePath: '', isBump: true }

export const tabBarItems = [homeTabItem, toolsTabItem, messageTabItem, mineTabItem]
export const tabBarItemsWithCentre = [homeTabItem, toolsTabItem, assistantItem, messageTabItem, mineTabItem]

export const tabBarActiveColor = '#333'
export const tabBarInactiveColor = '#C0C0C0'

/** How the assistant's page is opened, unless the menu tree says otherwise. */
const assistantQuery =
  'adType=AI&appType=MERCHANT_APP&platform=01&webViewType=0&isShowNav=0&isNeedToken=1&isNeedUserId=1' +
  '&isNeedStatusBarHeight=1&isAddAIContent=1&isNewShowNav=0&isNewNeedStatusBarHeight=1'

export function openAiAssistant() {
  const query = getMenuNode('TMR_SY', 'TMR_SY_XYMD')?.component || assistantQuery
  return openMessageLink(settings.assistant + query, '小栎秒哒')
}
