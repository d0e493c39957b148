/*
 * Keeps buyer name, email and tax number as JSON in the key-value store, one entry per merchant.
 */
import { parseRecord } from '@/core/json'
import { useKeyValueStore } from '@/core/stores'

interface InvoiceTitleMemo {
  BUYER_NAME: string
  EMAIL: string
  BUYER_TAXNUM: string
}

/** To whom a merchant's last invoice went. */
export const titleMemo = (custId = '') => parseRecord<InvoiceTitleMemo>(useKeyValueStore().getStore(`INVOICE${custId}`))

/**
 * Merges into what is stored, so fields not given keep their value.
 */
export const keepInTitleMemo = (custId = '', fields: Partial<InvoiceTitleMemo>) =>
  useKeyValueStore().setStore(`INVOICE${custId}`, JSON.stringify({ ...titleMemo(custId), ...fields }))
