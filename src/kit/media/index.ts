/*
 * Gathers what pages take from this folder under one import. Most names are passed straight on
 * from their own modules, while the components that draw codes go through `late`, which fetches
 * them at their first drawing.
 */
import { late } from './late'

export { default as Base64Image } from './Base64Image.vue'
export { CertificateImageType, CertImageKind } from './certificates'
export { default as CertificationHead } from './CertificationHead.vue'
export { default as CertificationImage } from './CertificationImage.vue'
export { default as FaceTips } from './FaceTips.vue'
export { getNfsToken } from './fileToken'
export { default as HpCertificateCommonView } from './HpCertificateCommonView.vue'
export { ImageLoadQueue, imageToBase64 } from './imageQueue'
export { default as OffScreen } from './OffScreen.vue'
export { default as PhotoCard } from './PhotoCard.vue'
export { default as PhotoTile } from './PhotoTile.vue'
export { compressionQuality, compressPickedImage, convertToJpg, pickPhoto, pickSingleImage } from './pickPhoto'
export { findPosition, pickOnMap } from './position'
export * from './readPhoto'
export { savePicture } from './savePicture'
export { scanText } from './scanText'
export { storePhoto, takePhoto, uploadByFileToken, type Photo, type StoredFile } from './storePhoto'

/** What draws codes is loaded with the first one. */
export const BarCode = late(() => import('./BarCode.vue'))
/**
 * The import must stay inside the function, for a static one would load the module together with
 * this index.
 */
export const Html2CodePlate = late(() => import('./Html2CodePlate.vue'))
/**
 * Each call of `late` keeps its own retry, so a failure of one piece leaves the others alone.
 */
export const QrCode = late(() => import('./QrCode.vue'))
export { isPermitted } from './isPermitted'
