import { tempFile } from './images'

/** The path of one file of any kind, from the phone's own chooser. Undefined: cancelled. */
export const chooseFile = () =>
  new Promise<string | undefined>((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.oncancel = input.onchange = () => resolve(input.files?.[0] && tempFile(input.files[0]).path)
    input.click()
  })
