import { nextTick } from 'vue'
import { deviceUtils } from '@/platform/device'
import { hideLoading, showLoading, toast } from '@/platform/feedback'
import { ImageLoadQueue } from './imageQueue'
import { isPermitted } from './isPermitted'

/** The copy gets computed styles, and those have lost the `display` that ends clamped lines with "…". */
function keepEllipsis(copy: Node) {
  if (copy instanceof HTMLElement && Number(copy.style.webkitLineClamp)) copy.style.display = '-webkit-box'
}

/** What the element shows now, wherever it lies; fails when one of its pictures or codes has not loaded. */
async function draw(element: HTMLElement) {
  const { domToCanvas } = await import('modern-screenshot')
  await ImageLoadQueue.getInstance().idle()
  await nextTick()
  if (element.querySelector('[data-failed]')) throw new Error('A part of it has not loaded')
  await Promise.all([...element.querySelectorAll('img')].map((picture) => picture.decode()))
  const inPlace = { position: 'static', transform: 'none', margin: '0' }
  const look = { scale: 3, backgroundColor: '#fff', style: inPlace, onCloneEachNode: keepEllipsis }
  const canvas = await domToCanvas(element, look)
  // once more, for WebKit leaves nothing around its corners, which some viewers show black
  const pen = canvas.getContext('2d')!
  pen.globalCompositeOperation = 'destination-over'
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  return canvas.toDataURL()
}

let isSaving = false

/**
 * Puts a picture into the phone's album: a path, an address, or a part of the page, which may lie off the screen.
 * Says so once it is there; a refused permission or a failure is answered with false only, and so is a second tap.
 */
export async function savePicture(source: string | HTMLElement): Promise<boolean> {
  if (isSaving) return false
  isSaving = true
  const isSaved = await save(source)
  // a quick phone has saved before the second tap lands
  if (isSaved) setTimeout(() => (isSaving = false), 500)
  else isSaving = false
  return isSaved
}

async function save(source: string | HTMLElement) {
  if (!(await isPermitted('WRITE_READ'))) return false
  showLoading()
  try {
    const filePath = typeof source === 'string' ? source : await draw(source)
    await new Promise<void>((success, fail) => deviceUtils.saveImageToPhotosAlbum({ filePath, success, fail }))
  } catch (failure) {
    console.warn('not saved:', failure)
    return false
  } finally {
    hideLoading()
  }
  toast('保存成功')
  return true
}
