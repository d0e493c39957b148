import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Door } from '../doors.ts'

const icons = join(import.meta.dirname, '../../src/theme/icons.svg')
const pictures = join(import.meta.dirname, '../pictures')

/** One of the app's own icons as a picture. */
async function icon(name: string) {
  const symbol = (await readFile(icons, 'utf8')).match(new RegExp(`<symbol id="${name}"(.*?)</symbol>`))?.[1]
  if (!symbol) throw new Error(`No icon ${name}`)
  const look = 'xmlns="http://www.w3.org/2000/svg" fill="none" stroke="#333" stroke-width="1.5"'
  const ends = 'stroke-linecap="round" stroke-linejoin="round"'
  return `<svg ${look} ${ends}${symbol.replaceAll('var(--accent)', '#ff7922')}</svg>`
}

/** /icons/store.svg, or a file of pictures/ such as /pay/card.svg. */
export const picture: Door = async ({ path }) => {
  const [, folder, name] = /^\/([\w-]+)\/([\w-]+)\.svg$/.exec(path) ?? []
  if (!folder || !name) return { status: 404 }
  try {
    const body = folder === 'icons' ? await icon(name) : await readFile(join(pictures, folder, `${name}.svg`))
    return { type: 'image/svg+xml', body }
  } catch {
    return { status: 404 }
  }
}
