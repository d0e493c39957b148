import { parseAnswer } from '@/core/json'
import { hideLoading, showLoading, toast } from '@/platform/feedback'
import { http } from '@/platform/http'
import { readFile } from '@/platform/images'
import { dropNfsToken, getNfsToken } from './fileToken'
import { pickPhoto } from './pickPhoto'

interface Upload {
  /** the local path */
  file: string
  filePathCode: string
  storageType?: string
}
/** A file that lies in the file service. */
export interface StoredFile {
  /** what the backend and text recognition know it by */
  filePath: string
  /** shows the picture */
  httpFilePath: string
  fileName: string
}
/** In a form, which a record may have filled with less than an upload tells. */
export type Photo = Pick<StoredFile, 'filePath'> & Partial<StoredFile>

async function upload({ file, ...fields }: Upload): Promise<{ code: string; data: StoredFile }> {
  const { token, service } = await getNfsToken()
  const body = new FormData()
  body.append('file', await readFile(file), decodeURIComponent(file.split('#')[1] ?? 'photo.jpg'))
  for (const [name, value] of Object.entries(fields)) if (value) body.append(name, value)
  const answer = await http.post(`${service}/file/uploadFileByToken`, { headers: { Accesstoken: token }, body })
  return parseAnswer(answer.text)
}

/** Stores a local file. Anything but a success rejects, with the service's answer when there is one. */
export async function uploadByFileToken(o: Upload): Promise<StoredFile> {
  showLoading({ title: '上传中' })
  try {
    let answer = await upload(o)
    if (answer.code === '210101') {
      // the token is no longer good
      dropNfsToken()
      answer = await upload(o)
    }
    if (answer.code !== '000000') throw answer
    return answer.data
  } finally {
    hideLoading()
  }
}

/** Stores a picked photo; undefined after a failure, which the user has been told. */
export async function storePhoto(file: string, storageType?: string): Promise<StoredFile | undefined> {
  const stored = await uploadByFileToken({ file, filePathCode: '02', storageType }).catch(() => undefined)
  if (stored?.filePath) return stored
  toast('图片上传失败')
}

/** A photo from the album or the camera, stored. Undefined: cancelled, or the user has been told of the failure. */
export async function takePhoto() {
  const file = await pickPhoto()
  return file ? storePhoto(file) : undefined
}
