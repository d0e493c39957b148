import type { FileChooser, Locator } from '@playwright/test'
import { expect, type Phone } from '../app'

// How photos and other files are handed in.

/** the path of an uploaded file */
export const stored = expect.stringMatching(/^merchant\//)
export const tile = ({ top }: Phone, name: string) => top.locator('figure', { hasText: name })
export const photos = ({ top }: Phone) => top.locator('figure img[src*="sandbox/files"]')

/** Taps what opens the phone's files, and takes this one. */
export async function chooseFile({ page }: Phone, opener: Locator, file: Parameters<FileChooser['setFiles']>[0]) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), opener.tap()])
  await chooser.setFiles(file)
}

const pixel = Buffer.from('R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==', 'base64')

/** `word` tells the sandbox's recognition what the photo shows: it stands in the file's name and in its bytes. */
export const choosePhoto = (phone: Phone, opener: Locator, word = '') =>
  chooseFile(phone, opener, {
    name: `照片${word}.jpg`,
    mimeType: 'image/jpeg',
    buffer: Buffer.concat([pixel, Buffer.from(word)]),
  })
