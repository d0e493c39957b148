import { usePolling } from '@/kit/reading'
import { toast } from '@/platform/feedback'
import { emit, onUnload } from '@/platform/pages'
import { RefreshDeviceDetail } from '../device'
import { DeviceRequest } from '../deviceRequest'

const pushTypes = { voicePack: '101', marketing: '102' }

/** A change is pushed to the sound box, which says in its own time whether it has taken it. */
export function usePushResult(type: keyof typeof pushTypes, equipSn: string, readAgain: () => unknown) {
  const { start, polling } = usePolling(
    () => DeviceRequest.pushResult<{ resultCode?: string } | undefined>({ equipSn, curposPushType: pushTypes[type] }),
    { every: 2000, until: ({ data }) => data?.resultCode },
  )

  let isChanged = false
  onUnload(() => isChanged && emit(RefreshDeviceDetail))

  /** Whether the box has taken it. */
  async function follow() {
    // without a result it may have switched all the same
    const answer = await start().catch(() => void readAgain())
    const code = answer?.data?.resultCode
    if (code === '0') toast('设置完成，实际以音箱播报内容为准')
    if (code === '1') toast(answer?.msg || '切换失败')
    return code === '0'
  }

  return {
    follow,
    switching: polling,
    /** the settings page reads again when this one is left */
    markChanged: () => void (isChanged = true),
  }
}
