import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import program from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { fetchOnce } from './loadCode'

// by itself it would load its program from a public server
prepareZXingModule({ overrides: { locateFile: () => program } })

/** The text of the first code on the canvas; `kinds` are "qrCode" and "barCode". Fails while the program is missing. */
export async function readCode(canvas: HTMLCanvasElement, kinds: string[]): Promise<string | undefined> {
  await fetchOnce(program)
  const { width, height } = canvas
  const picture = canvas.getContext('2d', { willReadFrequently: true })!.getImageData(0, 0, width, height)
  const formats = kinds.map((kind) => (kind === 'qrCode' ? 'QRCode' : 'AllLinear'))
  const [code] = await readBarcodes(picture, { formats, maxNumberOfSymbols: 1 })
  return code?.text
}
