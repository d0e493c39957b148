import { clock } from '@/core/clock'
import { deviceUtils } from '@/platform/device'
import { toast } from '@/platform/feedback'
import type { TempFile } from '@/platform/files'
import { writeJpg } from '@/platform/images'
import { isPermitted } from './isPermitted'

const cancelled = '取消选择图片'
const notCompressed = '压缩图片失败'

/** In percent, for a photo of so many KB; undefined: it is small enough as it is. */
export function compressionQuality(size: number) {
  if (size <= 1000) return undefined
  if (size > 8000) return 70
  if (size < 3000) return 95
  return size < 5000 ? 90 : 80
}

/** The path of a new jpg file. */
export const convertToJpg = (path: string, quality: number) => writeJpg(path, quality, `temp_${+clock.now()}.jpg`)

/** Large photos become smaller, and formats that the backend cannot read become jpg; `size` in KB. */
export function compressPickedImage(
  path: string,
  _file: TempFile,
  size: number,
  resolve: (path: string) => void,
  reject: (why: Error) => void,
) {
  const quality = compressionQuality(size)
  if (!quality && /\.(jpe?g|png)$/i.test(path)) return resolve(path)
  convertToJpg(path, quality ?? 100).then(resolve, () => {
    toast(notCompressed)
    reject(new Error(notCompressed))
  })
}

/** One picture from the album or the camera, ready for upload. A refused permission counts as cancelled. */
export async function pickSingleImage(sourceType = ['album', 'camera']): Promise<string> {
  if (!(await isPermitted('TAKE_PHOTO'))) throw new Error(cancelled)
  return new Promise((resolve, reject) =>
    deviceUtils.chooseImage({
      count: 1,
      sourceType,
      success: ({ tempFiles: [file] }) => compressPickedImage(file!.path, file!, file!.size / 1024, resolve, reject),
      fail: () => reject(new Error(cancelled)),
    }),
  )
}

/** The same; undefined when there is no picture. */
export const pickPhoto = (sourceType?: string[]) => pickSingleImage(sourceType).catch(() => undefined)
