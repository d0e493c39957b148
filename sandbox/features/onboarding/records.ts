/*
 * Turns a flat dossier into the sectioned record that the backend answers with. Fields are copied
 * by name, section by section, and what the dossier holds only as codes is looked up: regions,
 * category, countries and bank. Pictures gain a full address built from the caller's origin.
 * Nothing is written back, so the derived names follow the lists as they are now.
 */
import { bankOfLine, branchOfLine } from '../../data/banks.ts'
import { regionsOf } from '../../data/regions.ts'
import type { Fields } from '../../handlers.ts'
import { address } from '../files.ts'
import { maskedPerson } from './beneficiaries.ts'
import type { Dossier } from './dossiers.ts'
import { categoryName, countryName } from './lists.ts'

/**
 * Paths of section and field in the finished record, which tells these four unmasked. The numbers
 * of beneficiaries are not among them, because they are masked while the record is built.
 */
export const privateFields = [
  'merMainInfo.phone',
  'merSettleInfo.credNo',
  'merSettleInfo.accountNo',
  'merSettleInfo.accCredNo',
]

/** Those of the named fields that hold something. */
const picked = (from: Fields, names: string) =>
  Object.fromEntries(names.split(/\s+/).flatMap((name) => (from[name] ? [[name, from[name]]] : [])))

/** A dossier as the backend tells it: in sections, with names beside the codes and an address beside each picture. */
export function recordOf(dossier: Dossier, origin: string) {
  // Each picture yields two keys: `credPicF` keeps the stored path, `credPicFFull` has the
  // address. An empty one yields neither, since `picked` drops it first.
  const pictures = (from: Fields, names: string) =>
    Object.fromEntries(
      Object.entries(picked(from, names)).flatMap(([name, path]) => [
        [name, path],
        [`${name}Full`, address(origin, path)],
      ]),
    )
  // `beneficiaryExtraList` must be an array, even an empty one, as it is mapped below without a
  // check; filing a dossier always stores one.
  const { areaId, bankNo, beneficiaryExtraList } = dossier
  const [provDesc, cityDesc, areaDesc] = regionsOf(areaId).map(({ label }) => label)
  // The fourth to ninth digits of a branch's number are read as its region code: 440300 in
  // 308440300015. A number that is no known branch leaves province and city undefined.
  const [bankProvince, bankCity] = branchOfLine(bankNo) ? regionsOf(bankNo.slice(3, 9)) : []
  // Empty fields are left out by `picked`, not told as empty strings. `authPic` occurs twice with
  // different meanings: in the main section it is the dossier's `accOpenPermitPhoto`, in the
  // settlement section the dossier's own `authPic`.
  return {
    merCommonInfo: picked(dossier, 'custId prodLineId busType agentCode manId policyCode equipSn shareTempId type'),
    merMainInfo: {
      ...picked(dossier, 'phone busName refName busNo cretType busStartDate busEndDate busmccId2 areaId busAddr'),
      ...picked(dossier, 'incomingLongitude incomingLatitude incomingAddress'),
      ...pictures({ ...dossier, authPic: dossier.accOpenPermitPhoto }, 'busPhotoFront authPic'),
      ...{ provDesc, cityDesc, areaDesc, mccDesc2: categoryName(dossier.busmccId2), pmName: dossier.custName },
    },
    merSettleInfo: {
      ...picked(dossier, 'certType custName credNo credStartDate credEndDate legAddr'),
      ...picked(dossier, 'accCertType accCredNo accCredStartDate accCredEndDate'),
      ...picked(dossier, 'legalNationality legalGender legalBirthDate accNationality accGender accBirthDate'),
      ...picked(dossier, 'accountType accountName accountNo bankNo bankName branchname'),
      ...pictures(dossier, 'credPhotoFront credPhotoBack credPicF credPicB authPic jsrcPhoto authCert credPicAccredit'),
      legalNationalityName: countryName(dossier.legalNationality),
      accNationalityName: countryName(dossier.accNationality),
      bankCode: bankOfLine(bankNo)?.bankCode,
      ...{ bankCityId: bankCity?.value, bankProvDesc: bankProvince?.label, bankCityDesc: bankCity?.label },
    },
    merOtherInfo: {
      beneficiarType: dossier.beneficiarType,
      beneficiaryExtraList: (beneficiaryExtraList as Fields[]).map(maskedPerson).map((person: Fields) => ({
        ...picked(person, 'id beneficiary staff percent beneficiarCertType beneficiarCardNo beneficiarAddr'),
        ...picked(person, 'beneficiarStartTime beneficiarEndTime'),
        ...picked(person, 'beneficiarNationality beneficiarGender beneficiarBirthDate'),
        ...pictures(person, 'beneficiarCredFront beneficiarCredBack'),
        beneficiarNationalityName: countryName(person.beneficiarNationality),
      })),
      ...pictures(dossier, 'doorHeaderPhoto indoorScenePhoto cashierPhoto'),
      ...pictures(dossier, 'addPic1 addPic2 addPic3 addPic4 addPic5 addPic6'),
    },
  }
}
