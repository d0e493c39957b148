import { settings } from '@/settings'

/** The address of a picture that lies on the picture server. */
export const remoteImageUrl = (file: string, folder?: string) =>
  [settings.images, folder, file].filter(Boolean).join('/')
