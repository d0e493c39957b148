/*
 * Links the kinds of certificate photos to the pictures shown in their place. One record holds a
 * picture for each member of the first enum; the second enum has no record, and its members are
 * translated by name into the first. The two number their members differently, so a bare number
 * must not pass from one to the other.
 */
import img_sfz from '@/theme/pictures/img_sfz.svg'
import img_sfzfm from '@/theme/pictures/img_sfzfm.svg'
import img_upload_empty from '@/theme/pictures/img_upload_empty.svg'
import img_upload_scsfz from '@/theme/pictures/img_upload_scsfz.svg'
import img_upload_sqs from '@/theme/pictures/img_upload_sqs.svg'
import img_upload_zmcl from '@/theme/pictures/img_upload_zmcl.svg'
import img_yhk from '@/theme/pictures/img_yhk.svg'
import img_yyzz from '@/theme/pictures/img_yyzz.svg'
import pic_jiaoyipz_1 from '@/theme/pictures/pic_jiaoyipz_1.svg'
import pic_jiaoyipz_2 from '@/theme/pictures/pic_jiaoyipz_2.svg'
import pic_qiangoud from '@/theme/pictures/pic_qiangoud.svg'
import pic_qitapz from '@/theme/pictures/pic_qitapz.svg'
import pic_xkz from '@/theme/pictures/pic_xkz.svg'

/**
 * Only the first number is written and the others count on from it up to 15, so a member put in
 * between would shift those below it.
 */
export enum CertImageKind {
  YYZZ = 1,
  SFZMZ,
  SFFMZ,
  JSRSFZMZ,
  JSRSFFMZ,
  XKZ,
  JSKZM,
  SQS,
  ZMCL,
  EMPTY,
  SCSFZ,
  JYGXPZ,
  JYGXPZ2,
  QGD,
  QTPZ,
}

/** What a photo of each kind shows, for the place where it will be. */
export const certificatePictures: Record<CertImageKind, string> = {
  [CertImageKind.YYZZ]: img_yyzz,
  [CertImageKind.SFZMZ]: img_sfz,
  [CertImageKind.SFFMZ]: img_sfzfm,
  [CertImageKind.JSRSFZMZ]: img_sfz,
  [CertImageKind.JSRSFFMZ]: img_sfzfm,
  [CertImageKind.XKZ]: pic_xkz,
  [CertImageKind.JSKZM]: img_yhk,
  [CertImageKind.SQS]: img_upload_sqs,
  [CertImageKind.ZMCL]: img_upload_zmcl,
  [CertImageKind.EMPTY]: img_upload_empty,
  [CertImageKind.SCSFZ]: img_upload_scsfz,
  [CertImageKind.JYGXPZ]: pic_jiaoyipz_1,
  [CertImageKind.JYGXPZ2]: pic_jiaoyipz_2,
  [CertImageKind.QGD]: pic_qiangoud,
  [CertImageKind.QTPZ]: pic_qitapz,
}

/** The older pages count the kinds in another order, and know the back of a bank card, which has no picture. */
export enum CertificateImageType {
  YYZZ = 1,
  SFZMZ,
  SFFMZ,
  YHKZMZ,
  YHKFMZ,
  JYGXPZ,
  JYGXPZ2,
  QGD,
  QTPZ,
  EMPTY,
  SCSFZ,
  ZMCL,
  SQS,
  XKZ,
}

/**
 * The number gives its member's name, and the name gives the number in the other enum: 6 is JYGXPZ
 * here and 12 there, which finds pic_jiaoyipz_1. Shared names must therefore stay equal in both
 * enums. The first two cases have no namesake there and are answered beforehand.
 */
export function olderPicture(type: CertificateImageType) {
  if (type === CertificateImageType.YHKZMZ) return img_yhk
  if (type === CertificateImageType.YHKFMZ) return ''
  return certificatePictures[CertImageKind[CertificateImageType[type] as keyof typeof CertImageKind]]
}
