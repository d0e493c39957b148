import { imageToBase64 } from '@/kit/media'
import { qrCode } from '@/kit/media/qrCode'
import { loadImage, writePng } from '@/platform/images'

export interface Words {
  text: string
  fontSize: number
  maxWidth?: number
}
/** What a picture with a QR code is made of; all lengths in px. */
export interface QrComposeOptions {
  bgImage?: string
  bgWidth?: number
  bgHeight?: number
  qrcode: { text: string; size: number; top: number }
  /** stands on its lowest line, so far above the bottom edge */
  topText?: Words & { bottom: number }
  /** hangs so far under the top edge */
  bottomText?: Words & { top: number }
}

/** Breaks a text into lines that are not wider than the maximum, unless a single character is. */
export function wrapTextLines(text: string, maxWidth: number, widthOf: (piece: string) => number) {
  const width = widthOf(text)
  if (width <= maxWidth) return [text]
  const characters = Array.from(text)
  const average = Math.floor(characters.length / Math.ceil(width / maxWidth))
  const longest = Math.max(1, Math.floor(1.5 * average))
  const lines: string[] = []
  for (let start = 0, end; start < characters.length; start = end) {
    end = Math.min(start + longest, characters.length)
    while (end > start + 1 && widthOf(characters.slice(start, end).join('')) > maxWidth) end--
    lines.push(characters.slice(start, end).join(''))
  }
  return lines
}

function linesOf(pen: CanvasRenderingContext2D, { text, fontSize, maxWidth }: Words) {
  pen.font = `normal normal ${Math.ceil(fontSize)}px sans-serif`
  return maxWidth ? wrapTextLines(text, maxWidth, (piece) => pen.measureText(piece).width) : [text]
}

/** Draws the picture and answers the path of its file. */
export async function composeQr(options: QrComposeOptions) {
  const { bgImage, bgWidth = 0, bgHeight = 0, qrcode, topText, bottomText } = options
  const canvas = document.createElement('canvas')
  canvas.width = bgWidth
  canvas.height = bgHeight
  const pen = canvas.getContext('2d')!
  if (bgImage) pen.drawImage(await loadImage(await imageToBase64(bgImage)), 0, 0, bgWidth, bgHeight)

  pen.textAlign = 'center'
  if (topText?.text) {
    const lines = linesOf(pen, topText).reverse()
    const base = bgHeight - topText.bottom
    lines.forEach((line, i) => pen.fillText(line, bgWidth / 2, base - i * topText.fontSize))
  }
  if (bottomText?.text) {
    const lines = linesOf(pen, bottomText)
    const base = bottomText.top + bottomText.fontSize
    lines.forEach((line, i) => pen.fillText(line, bgWidth / 2, base + i * bottomText.fontSize))
  }

  const { size, path } = qrCode(qrcode.text)
  const edge = Math.floor(qrcode.size)
  pen.translate((bgWidth - edge) / 2, qrcode.top)
  pen.scale(edge / size, edge / size)
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, size, size)
  pen.fillStyle = '#000'
  pen.fill(new Path2D(path))
  return writePng(canvas, 'qrcode.png')
}
