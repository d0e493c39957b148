import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'

/** "暂存": what `write` keeps on the phone. The user leaves the page only once it is safe there. */
export const useKeeping = (write: () => boolean, leave: () => unknown, check?: () => string | false) =>
  useSubmit(async () => write(), {
    check,
    done: (isKept) => toast(isKept ? '暂存成功' : '暂存失败，手机存储空间不足或不可用'),
    wait: 1000,
    leave: (isKept) => isKept && leave(),
  })
