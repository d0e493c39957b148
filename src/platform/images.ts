import { openChooser, tempFile, type TempFile } from './files'
import { present } from './native/host'
import { answerOf, nativePlugin, type Answers } from './native/plugins'

interface Failure {
  errMsg: string
}
export interface ImageChoice extends Answers<{ tempFilePaths: string[]; tempFiles: TempFile[] }, Failure> {
  /** how many at most */
  count?: number
  /** "album", "camera" */
  sourceType?: string[]
  sizeType?: string[]
}
export interface SavedImage extends Answers<void, Failure> {
  filePath: string
}
export interface ImageFile extends Answers<string, Failure> {
  tempFilePath?: string
}

export async function chooseImage({ count = 9, sourceType = ['album', 'camera'], success, fail }: ImageChoice) {
  const fromAlbum = sourceType.includes('album')
  const files = await openChooser(fromAlbum ? '选择照片' : '拍照', {
    accept: 'image/*',
    multiple: count > 1,
    ...(!fromAlbum && { capture: 'environment' }),
  })
  if (!files.length) return fail?.({ errMsg: 'chooseImage:fail cancel' })
  const tempFiles = files.slice(0, count).map(tempFile)
  success?.({ tempFilePaths: tempFiles.map((f) => f.path), tempFiles })
}

/** What lies behind a path or an address. */
export async function readFile(path: string): Promise<Blob> {
  const answer = await fetch(path)
  if (!answer.ok) throw new Error(`${answer.status}`)
  return answer.blob()
}

/** The picture, loaded; fails for what is none. */
export async function loadImage(path: string) {
  const picture = new Image()
  picture.src = path
  await picture.decode()
  return picture
}

/** On white, and at most `longest` pixels long: some phones draw nothing on a larger canvas. */
export function drawImage(picture: HTMLImageElement, longest = 4096) {
  const { naturalWidth, naturalHeight } = picture
  const scale = Math.min(1, longest / Math.max(naturalWidth, naturalHeight))
  const canvas = document.createElement('canvas')
  canvas.width = naturalWidth * scale
  canvas.height = naturalHeight * scale
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}

const encode = (canvas: HTMLCanvasElement, type: string, quality?: number) =>
  new Promise<Blob>((yes, no) =>
    canvas.toBlob((blob) => (blob ? yes(blob) : no(new Error('The picture cannot be written'))), type, quality),
  )

/** The path of a new jpg file with the picture in it; `quality` in percent. */
export async function writeJpg(path: string, quality: number, name: string) {
  const jpg = await encode(drawImage(await loadImage(path)), 'image/jpeg', quality / 100)
  return tempFile(new File([jpg], name)).path
}

/** A browser has no album: the picture goes where it keeps what was downloaded. */
function download(picture: Blob) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(picture)
  link.download = `${document.title}.${picture.type.split('/')[1] ?? 'png'}`
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

async function save(picture: Blob) {
  const album = nativePlugin('album')
  if (!album) return download(picture)
  const request = { dataUrl: await dataUrl(picture) }
  const { code, msg } = await answerOf((answer) => album.saveImage(request, answer))
  if (code !== 'success') throw new Error(msg)
}

export async function saveImageToPhotosAlbum({ filePath, success, fail }: SavedImage) {
  try {
    const picture = await loadImage(filePath)
    const file = await readFile(filePath)
    await save(file.type.startsWith('image/svg') ? await encode(drawImage(picture), 'image/png') : file)
  } catch (e) {
    return fail?.({ errMsg: `saveImageToPhotosAlbum:fail ${e}` })
  }
  success?.()
}

/** The path of a new png file with what the canvas shows. */
export const writePng = async (canvas: HTMLCanvasElement, name: string) =>
  tempFile(new File([await encode(canvas, 'image/png')], name)).path

export const dataUrl = (blob: Blob) =>
  new Promise<string>((yes, no) => {
    const reader = new FileReader()
    reader.onload = () => yes(reader.result as string)
    reader.onerror = () => no(reader.error)
    reader.readAsDataURL(blob)
  })

/** The picture as Base64 text, without the header of a data URL. */
export async function tempFileToBase64({ tempFilePath, success, fail }: ImageFile) {
  if (!tempFilePath) return fail?.({ errMsg: 'tempFilePath is required' })
  let text: string
  try {
    text = await dataUrl(await readFile(tempFilePath))
  } catch (e) {
    return fail?.({ errMsg: `readFile:fail ${e}` })
  }
  success?.(text.split(',')[1] ?? '')
}

/** The picture, as Base64 text, at most 1600 pixels long and never larger than it was. */
export async function compress(picture: string): Promise<string> {
  const canvas = drawImage(await loadImage(`data:image/jpeg;base64,${picture}`), 1600)
  const smaller = canvas.toDataURL('image/jpeg', 0.8).split(',')[1]!
  return smaller.length < picture.length ? smaller : picture
}

/** Shows a picture alone, on the whole screen. */
export const previewImage = (picture: string) => present(() => import('./native/PicturePreview.vue'), { picture })
