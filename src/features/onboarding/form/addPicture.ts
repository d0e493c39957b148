import { askWith, notice } from '@/kit/dialogs'
import { storePhoto } from '@/kit/media/storePhoto'
import { toast } from '@/platform/feedback'
import { pages } from '@/platform/pages'
import { isMasked, isUnit } from '../draft'
import { examples } from './examples'
import type { Form, Picture } from './form'
import { checkBusName } from './tips'
import UpdImgDialog from './UpdImgDialog.vue'

const nameless = '当前上传的营业执照上无商户名称，请填写“个体户+经营者名称”，如"个体户张三”'

/** A tap on an empty tile: asks for a photo, stores it and has it read. */
export async function addPicture(form: Form, picture: Picture, needsCertType?: boolean) {
  const { main } = form.draft
  if (needsCertType && isUnit(main.busType) && !main.cretType && form.edits('merMainInfo.cretType'))
    return toast('请先选择证书类型')

  const from = pages().at(-1)?.id
  const file = await askWith<string>(UpdImgDialog, { example: picture.example })
  const stored = file && (await storePhoto(file))
  if (!stored) return
  if (!stored.httpFilePath) return toast('图片上传失败')

  const nameBefore = main.busName
  const isTaken = (await picture.take({ path: stored.filePath, pathFull: stored.httpFilePath })) !== false

  // the licence of an individual business may bear no name, or a company's
  const isNamedBy = picture.example === examples.licence && main.busType === '1' && form.edits('merMainInfo.busName')
  if (!isTaken || !isNamedBy || pages().at(-1)?.id !== from) return
  if (!main.busName || isMasked(main.busName)) await notice(nameless)
  else if (main.busName !== nameBefore) await checkBusName(form)
}
