import { assetTable } from '@/theme'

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
  [CertImageKind.YYZZ]: assetTable.img_yyzz,
  [CertImageKind.SFZMZ]: assetTable.img_sfz,
  [CertImageKind.SFFMZ]: assetTable.img_sfzfm,
  [CertImageKind.JSRSFZMZ]: assetTable.img_sfz,
  [CertImageKind.JSRSFFMZ]: assetTable.img_sfzfm,
  [CertImageKind.XKZ]: assetTable.pic_xkz,
  [CertImageKind.JSKZM]: assetTable.img_yhk,
  [CertImageKind.SQS]: assetTable.img_upload_sqs,
  [CertImageKind.ZMCL]: assetTable.img_upload_zmcl,
  [CertImageKind.EMPTY]: assetTable.img_upload_empty,
  [CertImageKind.SCSFZ]: assetTable.img_upload_scsfz,
  [CertImageKind.JYGXPZ]: assetTable.pic_jiaoyipz_1,
  [CertImageKind.JYGXPZ2]: assetTable.pic_jiaoyipz_2,
  [CertImageKind.QGD]: assetTable.pic_qiangoud,
  [CertImageKind.QTPZ]: assetTable.pic_qitapz,
}
