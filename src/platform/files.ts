import { topPage } from './pages/stack'
import { askForTap, isTapOver } from './taps'

export interface TempFile {
  path: string
  /** bytes */
  size: number
}

/** A path shows the picture like any address, and ends with the file's name. It is good until the page closes. */
export function tempFile(file: File): TempFile {
  const address = URL.createObjectURL(file)
  topPage()?.handlers.unload.add(() => URL.revokeObjectURL(address))
  return { path: `${address}#${encodeURIComponent(file.name)}`, size: file.size }
}

/** Nothing else holds an input that lies in no page: a phone short of memory clears it away, and the chosen file with it. */
const waiting = new Set<HTMLInputElement>()

/** The phone's own chooser; no file: cancelled. `what` it is for, in case that the user must be asked once more. */
export async function openChooser(what: string, how: { accept?: string; multiple?: boolean; capture?: string } = {}) {
  if (isTapOver() && !(await askForTap(what))) return []
  return new Promise<File[]>((resolve) => {
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', ...how })
    input.oncancel = input.onchange = () => {
      // also those before it: an older browser does not tell that the user has cancelled
      waiting.clear()
      resolve([...(input.files ?? [])])
    }
    waiting.add(input)
    input.click()
  })
}

/** The path of one file of any kind. Undefined: cancelled. */
export async function chooseFile() {
  const [file] = await openChooser('选择文件')
  return file && tempFile(file).path
}
