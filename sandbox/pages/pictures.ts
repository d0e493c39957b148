import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Door } from '../door.ts'

const icons = join(import.meta.dirname, '../../src/theme/icons.svg')
const pictures = join(import.meta.dirname, '../pictures')

/** One of the app's own icons as a picture. */
async function icon(name: string) {
  const symbol = (await readFile(icons, 'utf8')).match(new RegExp(`<symbol id="${name}"(.*?)</symbol>`))?.[1]
  if (!symbol) return
  const look = 'xmlns="http://www.w3.org/2000/svg" fill="none" stroke="#333" stroke-width="1.5"'
  const ends = 'stroke-linecap="round" stroke-linejoin="round"'
  return `<svg ${look} ${ends}${symbol.replaceAll('var(--accent)', '#ff7922')}</svg>`
}

const drawn = (name: string) => readFile(join(pictures, `${name}.svg`)).catch(() => undefined)

/**
 * /icons/store.svg, or a file of pictures/ such as /pay/card.svg. Whatever ending the address has, the drawing of its
 * name answers; an example stands in for those that nobody has drawn.
 */
export const picture: Door = async ({ path }) => {
  const name = /^\/([\w/-]+)\.\w+$/.exec(path)?.[1] ?? 'example'
  const body = name.startsWith('icons/') ? await icon(name.slice(6)) : ((await drawn(name)) ?? (await drawn('example')))
  return body ? { type: 'image/svg+xml', body } : { status: 404 }
}
