/*
 * Opens the customer-service chat as an internal web page whose address carries the merchant and
 * the signed-in user. A concrete merchant id opens it at once; otherwise a single-choice merchant
 * page comes first, and its result opens the chat.
 */
import { useUserStore } from '@/core/stores'
import { navigateWithBigParams, urlWithQuery } from '@/kit/navigation'
import { settings } from '@/settings'
import { appTheme } from '@/theme'
import { openInternalWebPage } from './webPages'

function chatAddress(custId: string, custName: string) {
  const { page, tenant, channel } = settings.chat
  return urlWithQuery(page, {
    tenantId: tenant,
    channel,
    param1: appTheme.appName,
    param2: custId,
    param4: useUserStore().CUST_LOGIN,
    param5: custName,
  })
}
const openChat = (custId = '', custName = '') =>
  openInternalWebPage({ url: chatAddress(custId, custName), pageArgs: { title: '智能客服' } })

/** The chat is about one merchant: without one, the user chooses it first. */
export function openCustomerService({ custId = '', custName = '' } = {}) {
  // The id "all" names no single merchant, so it leads to the choice just as an empty id does.
  if (custId && custId !== 'all') return openChat(custId, custName)
  return navigateWithBigParams({
    url: 'v2/pages/selectMrchStroe/V3_MultiSelectMrchStore',
    args: { mode: 'single', enableAllChecked: false },
    onResult({ checkedList: [row] }: { checkedList: { custId: string; refName: string }[] }) {
      // An empty list leaves `row` undefined, and then no chat opens.
      if (row) openChat(row.custId, row.refName)
    },
  })
}
