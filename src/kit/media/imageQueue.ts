import { dataUrl, readFile } from '@/platform/images'

/** A picture's address or path as a data URL; `format` is for an answer that does not say what picture it is. */
export async function imageToBase64(source: string, format = 'png'): Promise<string> {
  if (!source) throw new Error('No picture')
  const file = await readFile(source)
  return dataUrl(file.type.startsWith('image/') ? file : new Blob([file], { type: `image/${format}` }))
}

let last: Promise<unknown> = Promise.resolve()

const queue = {
  add(path: string): Promise<string> {
    const picture = last.then(() => imageToBase64(path))
    last = picture.catch(() => {})
    return picture
  },
  /** when all that has been asked for is there, or has failed */
  idle: () => last,
}
/** Turns pictures into data URLs one after another, whichever page asks. */
export const ImageLoadQueue = { getInstance: () => queue }
