import { getDocument, GlobalWorkerOptions } from 'pdfjs-dist/legacy/build/pdf.mjs'
import worker from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url'

GlobalWorkerOptions.workerSrc = worker

// Chromium has it from 98 on. The viewer copies a picture that returns on a later page, and changes neither
window.structuredClone ??= (picture) => ({ ...picture })

/** how Chinese texts are coded in documents that do not carry their fonts */
const characterMaps = import.meta.glob<string>('/node_modules/pdfjs-dist/cmaps/{Adobe-GB1,GB,UniGB}*.bcmap', {
  query: '?url',
  import: 'default',
  eager: true,
})
class CharacterMaps {
  async fetch({ filename }: { filename: string }) {
    const file = await fetch(characterMaps[`/node_modules/pdfjs-dist/cmaps/${filename}`]!)
    return new Uint8Array(await file.arrayBuffer())
  }
}

/** Every page one under the other. */
async function show(url: string) {
  const document = await getDocument({ url, cMapUrl: 'cmaps/', BinaryDataFactory: CharacterMaps }).promise
  window.document.body.replaceChildren()
  for (let n = 1; n <= document.numPages; n++) {
    const page = await document.getPage(n)
    const canvas = window.document.createElement('canvas')
    const viewport = page.getViewport({ scale: 2 })
    Object.assign(canvas, { width: viewport.width, height: viewport.height })
    window.document.body.append(canvas)
    await page.render({ canvas, viewport }).promise
  }
}

const url = new URLSearchParams(location.search).get('pdf') ?? ''
show(url).catch((failure) => {
  console.warn(failure)
  const words = document.createElement('p')
  words.textContent = '文件加载失败 '
  // another server may let nobody but the browser itself have the document
  if (/^https?:/.test(url)) {
    words.append(
      Object.assign(document.createElement('a'), { href: url, target: '_blank', textContent: '用浏览器打开' }),
    )
  }
  document.body.replaceChildren(words)
})
