import { encode } from 'uqr'
import { codeLine } from './codeLine'

/** An SVG path, and the length of its edge in its own units. */
export function qrCode(text: string) {
  const { data, size } = encode(text, { border: 0 })
  return { size, path: data.map((line, y) => codeLine(line.map(Number).join(''), y)).join('') }
}
