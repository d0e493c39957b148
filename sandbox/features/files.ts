import { randomUUID } from 'node:crypto'
import { extname } from 'node:path'
import { documentsOf } from '../data/documents.ts'
import { api, refuse, type SignedIn } from '../handlers.ts'
import { fileToken } from '../sessions.ts'

api('/common/getNfsAccessToken', ({ db, session, now, origin }) => {
  const { text, until } = fileToken(db, session, now)
  const expireTime = String((until - now.valueOf()) / 1000)
  return { accessToken: text, expireTime, serviceUrl: `${origin}/sandbox/files` }
})

const address = (origin: string, path: string) => `${origin}/sandbox/files/${path}`
api('/common/getDownloadUrls', ({ p, origin }) => (p.filePaths as string[]).map((path) => address(origin, path)))

api('/file/uploadFileByToken', async ({ p, db, now, origin }) => {
  const file: File = p.file
  const path = `merchant/${now.format('YYYYMMDD')}/${randomUUID()}${extname(file.name)}`
  db.files.push({ path, type: file.type, bytes: Buffer.from(await file.arrayBuffer()) })
  return { filePath: path, httpFilePath: address(origin, path), fileName: file.name }
})

/** Whatever the photo shows, the merchant's own document is read. */
function read({ p, db, user }: SignedIn) {
  if (!p.photoBase64 && !db.files.some((file) => file.path === p.filePath)) throw refuse('210201', '文件不存在')
  return documentsOf(db, user)
}
api('/ocr/idCard', (call) => {
  const { name, idCard, address, validPeriod } = read(call)
  return call.p.idCardType === '1' ? { validPeriod } : { name, idCard, address }
})
api('/ocr/bankCard', (call) => {
  const { cardNumber } = read(call)
  return { cardNumber }
})
api('/ocr/company', (call) => {
  const { companyName, creditCode, startTime, operatingPeriod, address } = read(call)
  return { companyName, creditCode, startTime, operatingPeriod, address }
})
