import { Api } from '@/core/api'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'

/** Has a shift's receipt printed on the default printer of its desk. */
export function usePrint() {
  const { runAsync } = Api.request.shiftPrint()
  return useSubmit((receipt: Record<'custId' | 'storeId' | 'cashNo' | 'batchId', string>) => runAsync(receipt), {
    done: ({ msg }) => toast(msg || '打印成功'),
    refused: ({ reason }) => toast(reason || '打印失败'),
  })
}
