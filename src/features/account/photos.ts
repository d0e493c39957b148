import { pickPhoto, storePhoto, type StoredFile } from '@/kit/media'

export type Photo = Pick<StoredFile, 'filePath'> & Partial<StoredFile>

/** A photo from the album or the camera, stored. Undefined: cancelled, or the user has been told of the failure. */
export async function takePhoto(): Promise<Photo | undefined> {
  const file = await pickPhoto()
  return file ? storePhoto(file) : undefined
}
