/** Field codes to change and to see; "m:", "s:" and "a:" are short for their heads. */
function powers(change: string, see = '') {
  // A new short head has to be entered here before it is used: the lookup below is not checked,
  // and an unknown letter would put the word "undefined" in front of the field.
  const heads: Record<string, string> = { m: 'merMainInfo.', s: 'settlement.', a: 'merSettleInfo.' }
  // Splits a list on whitespace and pairs each code with the power. `s:credPhotoBackFull` becomes
  // `settlement.credPhotoBackFull`, while `busType`, having no head, stays as it is. An empty list
  // matches nothing, which `?? []` turns into no pairs.
  const codes = (list: string, power: string) =>
    (list.match(/\S+/g) ?? []).map((code) => [code.replace(/^(\w):/, (_, head) => heads[head]!), power])
  // What may be changed is spread last, because the later pair wins for a repeated key: a code in
  // both lists ends as `'0'`, open to change. So `powers('m:busNo', 'busType m:busNo')` gives
  // `busType` `'1'` and `merMainInfo.busNo` `'0'`.
  return Object.fromEntries([...codes(see, '1'), ...codes(change, '0')]) as Record<string, string>
}

/**
 * Shared lists, joined into others by a space, so they must stay plain codes parted by whitespace.
 * This one is open to change in `licence` but only shown in `letter`; an addition here reaches
 * both.
 */
const licence = 'businessLicensePhotoFull m:busName m:busNo m:busValidity'
const card = 's:credPhotoFrontFull s:credPhotoBackFull s:_credValidity_'
/**
 * Used only on the side of what is seen: the person stays fixed while his papers or his card are
 * replaced.
 */
const person = 's:certType a:custName a:credNo'
const account = 'a:accountType a:accountName a:accountNo a:bankName'

/** What can be asked of a merchant. */
export const demands = {
  licence: {
    rectType: '2',
    reasonTypeDesc: '营业执照信息已变更',
    guidanceTypeDesc: '请上传最新的营业执照原件照片，并核对识别出的名称、编号与有效期。',
    powers: powers(licence, 'busType m:refName m:busmccId2 m:areaId m:busAddr'),
  },
  premises: {
    rectType: '3',
    reasonTypeDesc: '门头照片不清晰',
    guidanceTypeDesc: '请在营业时间现场拍摄，招牌全名须清晰可见。',
    powers: powers('doorHeaderPhotoFull', 'm:busName m:areaId m:busAddr indoorScenePhotoFull cashierPhotoFull'),
  },
  move: {
    rectType: '3',
    reasonTypeDesc: '经营地址与登记的不一致',
    powers: powers('m:areaId m:busAddr m:busmccId2 doorHeaderPhotoFull addPicListFull', 'busType m:busName'),
  },
  identity: {
    rectType: '1',
    reasonTypeDesc: '身份证件即将到期',
    powers: powers(card, `m:busName ${person}`),
  },
  /** the same papers once more: what is read from them must be what is on record */
  retake: {
    rectType: '4',
    reasonTypeDesc: '证件照片缺失',
    guidanceTypeDesc: '请补拍登记时使用的证件，他人的证件无法通过。',
    powers: powers(`businessLicensePhotoFull ${card} s:authPicFull`, `m:busName m:busNo ${person} ${account}`),
  },
  card: {
    rectType: '5',
    reasonTypeDesc: '结算卡已失效',
    powers: powers('a:accountType s:authPicFull a:accountNo a:bankName', 'a:custName a:accountName'),
  },
  smallCard: {
    rectType: '5',
    reasonTypeDesc: '结算卡已失效',
    powers: powers('s:authPicFull s:jsrcPhotoFull a:accountNo a:bankName', `m:busName ${person} s:accountName`),
  },
  branch: {
    rectType: '5',
    reasonTypeDesc: '开户支行已撤并',
    powers: powers('a:bankCityName a:branchName', 'a:accountType s:authPicFull a:accountName s:accountNo a:bankName'),
  },
  settler: {
    rectType: '1',
    reasonTypeDesc: '结算人证件即将到期',
    powers: powers(
      's:credPicFFull s:credPicBFull s:_accCredValidity_ s:authCertFull',
      'a:accountType s:accCertType s:accountName s:accCredNo s:credPicAccreditFull a:accountNo a:bankName',
    ),
  },
  beneficiaries: {
    rectType: '6',
    reasonTypeDesc: '受益人信息不完整',
    powers: powers('beneficiarType', 'busType m:busName m:busNo'),
  },
  letter: {
    rectType: '2',
    reasonTypeDesc: '单位证明函未盖公章',
    powers: powers('unitCertificationPhotoFull', `busType m:cretType ${licence} addPicListFull`),
  },
}
