import { Api } from '@/core/api'
import { findMenuNode, menuNodeAt, type MenuNode } from '@/core/stores'
import { throttleOneSecond } from '@/kit/controls/throttleOneSecond'
import { toast } from '@/platform/feedback'
import { onPageEvent } from '@/platform/pages'
import { userMenus } from '@/shell/userContext'
import { menuActionTable, type Check } from './menuActions'

/** Menus that pages link to by themselves; undefined: the user does not have them. */
export const operatingReportMenu = () => findMenuNode('TMR_JYGJ', 'TMR_JYGJ_ZJGL', 'TMR_JYGJ_ZJGL_JYBB')
export const realtimeTradeMenu = () => findMenuNode('TMR_JYGJ', 'TMR_JYGJ_ZJGL', 'TMR_JYGJ_ZJGL_SSLS')
export const booksMenu = () => findMenuNode('TMR_JYGJ', 'TMR_JYGJ_ZJGL', 'TMR_JYGJ_ZJGL_ZB')
export const dayInvoiceMenu = () =>
  menuNodeAt(['TMR_JYGJ', 'TMR_JYGJ_DPGL', 'TMR_JYGJ_DPGL_SXF', 'TMR_JYGJ_DPGL_SXF_DAY'])

/**
 * Every tap on a menu comes here, and only one a second counts. `parent` is the group that the menu was drawn in.
 * Where the menu wants it, the backend is asked first.
 */
export const onMenuClick = (node?: Partial<MenuNode>, parent?: Partial<MenuNode>) => dispatchOnce(node, parent)

let dispatchOnce = throttleOneSecond(dispatch)
// a page that has opened may have menus of its own, and a tap on one of those is no second tap
onPageEvent((stage) => stage === 'load' && (dispatchOnce = throttleOneSecond(dispatch)))

function dispatch(node?: Partial<MenuNode>, parent?: Partial<MenuNode>) {
  if (!node && !userMenus.data) {
    void userMenus.refresh()
    return toast('功能加载中，请稍后再试')
  }
  if (!node) return toast('没有权限')
  run(node, parent).catch((failure) => {
    // a refused request has told the user; a fault of the code is another matter
    if (failure instanceof TypeError) reportError(failure)
  })
}

async function run(node: Partial<MenuNode>, parent?: Partial<MenuNode>) {
  const { menuAccess = '', frameworkType, clickFlag, handlerType } = node
  const url = (frameworkType === '0' ? node.component : node.menuPath) ?? ''
  const makeAction = menuActionTable[menuAccess] ?? menuActionTable.default!
  const action = makeAction(node, parent)
  if (clickFlag !== '1') return action(url)

  const { runAsync } = Api.request.useReqCheckClickMenu<Check['data']>()
  const check = await runAsync({ menuAccess }).catch((refusal: Check) => {
    if (handlerType !== '1') throw refusal
    return refusal
  })
  return action(url, check)
}
