/*
 * Hands out upload tokens, stores uploaded files in the sandbox's db and answers the document
 * recognition calls. An upload returns a path, which the recognition calls use to find the file
 * again and the address calls turn into a URL. The three recognition calls share one reader and
 * pick their own fields from its result.
 */
import { randomUUID } from 'node:crypto'
import { extname } from 'node:path'
import { api, refuse, type SignedIn } from '../handlers.ts'
import { fileToken } from '../sessions.ts'
import { documentsOf } from './merchants/documents.ts'

api('/common/getNfsAccessToken', ({ db, session, now, origin }) => {
  const { text, until } = fileToken(db, session, now)
  // Milliseconds left become seconds: a token that ends 7,200,000 ms from now gives "7200".
  const expireTime = String((until - now.valueOf()) / 1000)
  return { accessToken: text, expireTime, serviceUrl: `${origin}/sandbox/files` }
})

/** The seeds' photos are the drawn samples. */
export const address = (origin: string, path: string) =>
  `${origin}/sandbox/${path.startsWith('cret/') ? 'images' : 'files'}/${path}`
api('/common/getDownloadUrls', ({ p, origin }) => (p.filePaths as string[]).map((path) => address(origin, path)))

api('/file/uploadFileByToken', async ({ p, db, now, origin }) => {
  const file: File = p.file
  // The random part keeps two uploads of the same name on one day apart; only the extension is
  // taken from the sent name.
  const path = `merchant/${now.format('YYYYMMDD')}/${randomUUID()}${extname(file.name)}`
  db.files.push({ path, name: file.name, type: file.type, bytes: Buffer.from(await file.arrayBuffer()) })
  return { filePath: path, httpFilePath: address(origin, path), fileName: file.name }
})

/** Whatever the photo shows, the merchant's own document is read, unless the file's name says otherwise. */
function read({ p, db, user }: SignedIn) {
  const file = db.files.find(({ path }) => path === p.filePath)
  // A photo sent in the request itself is enough; without one, the path must belong to an uploaded
  // file.
  if (!p.photoBase64 && !file) throw refuse('210201', '文件不存在')
  const documents = documentsOf(db, user, file?.name)
  if (!documents) throw refuse('210202', '未识别到证件')
  return documents
}
api('/ocr/idCard', (call) => {
  const { name, idCard, address, validPeriod } = read(call)
  // Type "1" asks for the side that holds the validity period, so the name, number and address are
  // left out.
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
