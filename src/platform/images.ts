import type { Answers } from './native/plugins'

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
export interface TempFile {
  path: string
  /** bytes */
  size: number
}
export interface SavedImage extends Answers<void, Failure> {
  filePath: string
}
export interface ImageFile extends Answers<string, Failure> {
  tempFilePath?: string
}

/** A path shows the picture like any address, and ends with the file's name. */
const tempFile = (file: File): TempFile => ({
  path: `${URL.createObjectURL(file)}#${encodeURIComponent(file.name)}`,
  size: file.size,
})

export function chooseImage({ count = 9, sourceType = ['album', 'camera'], success, fail }: ImageChoice) {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept: 'image/*', multiple: count > 1 })
  if (!sourceType.includes('album')) input.capture = 'environment'
  input.oncancel = () => fail?.({ errMsg: 'chooseImage:fail cancel' })
  input.onchange = () => {
    const tempFiles = [...(input.files ?? [])].slice(0, count).map(tempFile)
    success?.({ tempFilePaths: tempFiles.map((f) => f.path), tempFiles })
  }
  input.click()
}

async function read(path: string) {
  const answer = await fetch(path)
  if (!answer.ok) throw new Error(`${answer.status}`)
  return answer.blob()
}

/** A browser has no album: the picture goes where it keeps what was downloaded. */
export async function saveImageToPhotosAlbum({ filePath, success, fail }: SavedImage) {
  try {
    const picture = await read(filePath)
    const link = document.createElement('a')
    link.href = URL.createObjectURL(picture)
    link.download = `${document.title}.${picture.type.split(/[/+]/)[1] ?? 'png'}`
    link.click()
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
  } catch (e) {
    return fail?.({ errMsg: `saveImageToPhotosAlbum:fail ${e}` })
  }
  success?.()
}

/** the Base64 text behind the header of a data URL */
const base64 = (blob: Blob) =>
  new Promise<string>((yes, no) => {
    const reader = new FileReader()
    reader.onload = () => yes((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => no(reader.error)
    reader.readAsDataURL(blob)
  })

export async function tempFileToBase64({ tempFilePath, success, fail }: ImageFile) {
  if (!tempFilePath) return fail?.({ errMsg: 'tempFilePath is required' })
  let text: string
  try {
    text = await base64(await read(tempFilePath))
  } catch (e) {
    return fail?.({ errMsg: `readFile:fail ${e}` })
  }
  success?.(text)
}

/** The picture, as Base64 text, at most 1600 pixels long and never larger than it was. */
export async function compress(picture: string): Promise<string> {
  const bitmap = await createImageBitmap(await read(`data:image/jpeg;base64,${picture}`))
  const scale = Math.min(1, 1600 / Math.max(bitmap.width, bitmap.height))
  const canvas = document.createElement('canvas')
  canvas.width = bitmap.width * scale
  canvas.height = bitmap.height * scale
  canvas.getContext('2d')!.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  const smaller = canvas.toDataURL('image/jpeg', 0.8).split(',')[1]!
  return smaller.length < picture.length ? smaller : picture
}
