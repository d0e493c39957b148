/*
 * Opens the user's merchants or stores, skipping the list when there is just one. Both functions
 * ask for a first page of ten, which is enough to tell one row from several.
 */
import { isOwnerLogin } from '@/core/stores'
import { askMerchants, detailRoute } from '@/features/merchants/merchantList'
import { askStores, openStore } from '@/features/stores/storeList'
import { gate } from '@/kit/reading'
import { app } from '@/platform/pages'

/**
 * No rows, several rows and no answer data all give undefined, which leads to the list.
 */
const onlyOf = <Row>(rows?: Row[]) => (rows?.length === 1 ? rows[0] : undefined)

/** The list, or the only merchant at once. */
export const openMyMerchants = () =>
  gate(
    () => askMerchants(1, 10),
    (rows) => {
      const only = onlyOf(rows)
      if (!only) return app.open('v2/pages/mine/mineMerchant/index')
      // Only an owner's login is routed by the merchant's status; others get `merDetail` whatever
      // it is.
      const { custId } = only
      return isOwnerLogin()
        ? app.open(detailRoute(only), { query: { custId, isSingleMerchant: true } })
        : app.open('v2/pages/mine/mineMerchant/merDetail', { query: { custId } })
    },
  )

/** The list, or the only store at once. */
export const openMyStores = () =>
  gate(
    () => askStores({ currentPage: 1, pageSize: 10, storeStatus: '0', keyword: '' }),
    (rows) => {
      const only = onlyOf(rows)
      return only ? openStore(only) : app.open('v2/pages/mine/mineMerchant/merStoreInfos/myStoreList')
    },
  )
