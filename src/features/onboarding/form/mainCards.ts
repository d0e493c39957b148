/*
 * Builds the cards about the merchant from the draft: the sign-in phone, the kind of merchant,
 * then the rows which that kind needs. Small closures over `form` return single rows or runs of
 * rows, and the branch on `busType` decides which of them fill the third card. Typed text, choices
 * and whatever the licence photo is read as end in the same `draft.main`, so one row can be filled
 * in several ways. The rules are judged against the clock at the moment of the call.
 */
import { clock } from '@/core/clock'
import { StoreUtils } from '@/core/stores'
import { StringUtils } from '@/core/texts'
import { app } from '@/platform/pages'
import img_upload_zmcl from '@/theme/pictures/img_upload_zmcl.svg'
import img_yyzz from '@/theme/pictures/img_yyzz.svg'
import pic_xkz from '@/theme/pictures/pic_xkz.svg'
import { isUnit } from '../draft'
import { setBusName } from './changes'
import { chooseArea, chooseCategory, chooseMainType, chooseOrgCert, chooseValidity } from './choosers'
import { examples } from './examples'
import { fieldsOf, type Card, type Form, type Row } from './form'
import { licenceValidity } from './persons'
import { licence, plain } from './pictureKinds'
import { chooseOnMap } from './place'
import { mainInfoRules } from './rules'
import { checkBusName, prompt, template } from './tips'

/**
 * A code for which the store has no text is shown as it is, so the row does not look unanswered.
 */
const nameOf = (group: string, code: string) => StoreUtils.multiSubListsStore.getText(group, code) || code
const likeTheSign = '输入市+名称+主营'

/** Who the merchant is, and where. */
export function mainCards(form: Form): Card[] {
  const { main, config } = form.draft
  const { busType } = main
  const { typed, chosen, photo } = fieldsOf(main, mainInfoRules(form.draft, clock.now()))

  // Typed names go through `setBusName`, as those read from a licence do. `more` is spread last,
  // so a `type` in it would win over this one.
  const name = (more: Partial<Row>) =>
    typed('busName', '商户名称', 'merMainInfo.busName', { type: (text) => setBusName(form, text), ...more })
  // Licence and certificate share one stored photo and one `Picture`; label and placeholder are
  // all that differs. Taking the photo may also fill name, number, days and address.
  const paper = (label: string, placeholder: string) =>
    photo('businessLicensePhoto', label, 'businessLicensePhotoFull', { picture: licence(form), placeholder })
  // These rows go together because `licence` fills `busNo` and the days from the same photo. A
  // small trader has no such paper and gets none of them.
  const fromPaper = (number: string, hint: string, validity: string) => [
    typed('busNo', number, 'merMainInfo.busNo', { hint, filter: StringUtils.reg.noEnglishNameReg }),
    chosen('_busValidity_', validity, 'merMainInfo.busValidity', () => chooseValidity(form, licenceValidity(form)), {
      hint: '请选择起止日期',
    }),
    typed('refName', '商户简称', 'merMainInfo.refName', {
      hint: likeTheSign,
      tip: () => app.open('v2/pages/onboarding/merchantNameTips'),
    }),
  ]

  const smallTrader = () => [
    name({ hint: likeTheSign, tip: prompt(config.prodLineId === 'C' ? 'SIGNING_CXW_BusName' : 'SIGNING_BXW_BusName') }),
  ]
  // Serves any `busType` that is neither '4' nor a unit. The permit needs both conditions: type
  // '2' on product line 'C' is asked for it, type '1' on the same line is not.
  const business = () => [
    paper('营业执照', img_yyzz),
    photo('accountPermitPhoto', '开户许可证/印鉴卡', 'accountPermitPhotoFull', {
      when: config.prodLineId === 'C' && busType === '2',
      picture: plain(main, 'accountPermitPhoto', examples.permit),
      placeholder: pic_xkz,
    }),
    name({
      hint: '请与营业执照一致',
      tip: busType === '1' ? prompt('SIGNING_GE_TI_BUS_NAME_TIP') : undefined,
      leave: () => checkBusName(form),
    }),
    ...fromPaper('营业执照号', '请与营业执照一致', '营业执照有效期'),
  ]
  const unit = () => [
    chosen('cretType', '证书类型', 'merMainInfo.cretType', () => chooseOrgCert(form), {
      value: nameOf('CRET_TYPE', main.cretType),
    }),
    paper('登记证书', pic_xkz),
    photo('unitCertificationPhoto', '单位证明函', 'unitCertificationPhotoFull', {
      when: busType === '3',
      picture: plain(main, 'unitCertificationPhoto'),
      placeholder: img_upload_zmcl,
      template: template('3'),
    }),
    name({ hint: '请与登记证书一致' }),
    ...fromPaper('证书编号', '请与证书完全一致', '证书有效期'),
  ]

  // The rows of the third card are built even while `busType` is empty; its `when` then holds the
  // card back.
  return [
    {
      when: form.mode !== 'rectify',
      fields: [{ label: '商户手机号', value: config.phone }],
      footnote: '将作为商户APP登录账号',
    },
    {
      fields: [
        chosen('busType', '主体类型', 'busType', () => chooseMainType(form), { value: nameOf('BUS_TYPE', busType) }),
      ],
    },
    {
      title: '商户信息',
      when: !!busType,
      needsCertType: true,
      fields: [
        ...(busType === '4' ? smallTrader() : isUnit(busType) ? unit() : business()),
        chosen('busmccId2', '经营类目', 'merMainInfo.busmccId2', () => chooseCategory(form), { value: main._mccName_ }),
        chosen('areaId', '所在地区', 'merMainInfo.areaId', () => chooseArea(form), { value: main._areaName_ }),
        typed('busAddr', '详细地址', 'merMainInfo.busAddr', {
          hint: '输入xx路xx号xx楼xx单元',
          tip: prompt('SIGNING_ADDRESS_TIP'),
          locate: () => chooseOnMap(form),
        }),
      ],
    },
  ]
}
