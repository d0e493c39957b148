import { showToast, type ToastOptions } from '@/platform/feedback'

/** Says so once the clipboard has taken the text; a refusal is answered with false only. */
export async function copyText(text: string, said: ToastOptions = { title: '复制成功' }): Promise<boolean> {
  const taken = await write(text)
  if (taken) showToast(said)
  return taken
}

/** What is on the clipboard; nothing where the phone keeps that to itself. */
export async function copiedText() {
  try {
    return await navigator.clipboard.readText()
  } catch {
    return ''
  }
}

async function write(text: string) {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return writeBySelection(text)
  }
}

/** the only way where the page did not come over https */
function writeBySelection(text: string) {
  const field = document.createElement('textarea')
  field.value = text
  document.body.append(field)
  field.select()
  const taken = document.execCommand('copy')
  field.remove()
  return taken
}
