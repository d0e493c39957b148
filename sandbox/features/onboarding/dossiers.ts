import { bankOfLine, banks, branchesOf, branchOfLine } from '../../data/banks.ts'
import { regionTree } from '../../data/regions.ts'
import type { Db, Merchant, SettleAccount } from '../../data/types.ts'
import { steering, type Fields } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { longTerm, profileOf } from '../merchants/profiles.ts'
import { recognised } from './beneficiaries.ts'

/** All that a merchant has handed in, in one row, by the names under which it is sent. */
export type Dossier = Fields

const sample = (name: string) => `cret/icon_epd_${name}.png`

/** Of a merchant that was there from the start. */
function usualPapers(db: Db, merchant: Merchant): Dossier {
  const { accountType } = merchant.account
  const isSmall = profileOf(db, merchant).busType === '4'
  return {
    ...{ agentCode: 'A1', manId: 'MA1', shareTempId: 'T0001', type: '2', busmccId2: 'M5814', areaId: '440305' },
    ...(isSmall
      ? { jsrcPhoto: sample('cashier') }
      : { busPhotoFront: sample('business_license'), busStartDate: '20180521' }),
    ...{ certType: '0', credPhotoFront: sample('idcard1'), credPhotoBack: sample('idcard2') },
    ...{ credStartDate: '20160308', legAddr: '广东省深圳市南山区桃园路88号', accCertType: '0' },
    authPic: sample(accountType === '01' ? 'opening_license' : 'bank_card'),
    ...(accountType === '03' && {
      ...{ credPicF: sample('idcard1'), credPicB: sample('idcard2'), accCredStartDate: '20190412' },
      ...{ authCert: 'cret/certificate.png', credPicAccredit: 'cret/certificate.png' },
    }),
    ...{ beneficiarType: '00', beneficiaryExtraList: [], doorHeaderPhoto: sample('store_front') },
    ...{ indoorScenePhoto: sample('store_indoor'), cashierPhoto: sample('cashier') },
  }
}

/** By merchant, as it was last filed. Where the merchant's row or its profile has a field, theirs holds. */
const papers = table<Record<string, Dossier>>('papers', () => ({}))

const cities = regionTree.flatMap((province) => province.children ?? [])

/** The clearing number of the account's branch, or without one, of its bank. */
function lineOf({ bankName, branchname }: SettleAccount) {
  const bank = banks.find((one) => one.bankName === bankName)
  const branches = bank ? cities.flatMap((city) => branchesOf(bank.bankCode, city.value)) : []
  return (branches.find(({ branchName }) => branchName === branchname) ?? bank)?.lineNumber
}

export function dossierOf(db: Db, merchant: Merchant): Dossier {
  const { custId, busName, refName, busNo, account } = merchant
  const { busType, busAddr, custName, credNo, phone, accCredNo, ends } = profileOf(db, merchant)
  const own = papers(db)[custId] ?? usualPapers(db, merchant)
  return {
    ...{ ...own, custId, prodLineId: merchant.custPlatType, busType, busName, refName, busNo, busAddr, phone },
    ...{ custName, credNo, accCredNo, ...account, bankNo: lineOf(account) },
    busEndDate: own.busStartDate && ends['00'],
    credEndDate: own.credStartDate && ends['01'],
    accCredEndDate: own.accCredStartDate && ends['02'],
  }
}

/** The dossier with all that a payload carries; what it leaves out stays. */
export function withPayload(dossier: Dossier, p: Fields): Dossier {
  const next = { ...dossier, ...p.merCommonInfo, ...p.merMainInfo, ...p.merSettleInfo, ...p.merOtherInfo }
  const people: Fields[] = next.beneficiaryExtraList ?? []
  return {
    ...next,
    bankName: bankOfLine(next.bankNo)?.bankName ?? '',
    branchname: branchOfLine(next.bankNo)?.branchName ?? '',
    beneficiaryExtraList: people.map((person) => recognised(person, dossier.beneficiaryExtraList ?? [])),
  }
}

/** From now on every screen shows it. */
export function fileDossier(db: Db, merchant: Merchant, dossier: Dossier) {
  const { busType, busName, refName, busNo, busAddr, custName, credNo, phone, accCredNo } = dossier
  const { accountType, accountName, accountNo, bankName, branchname } = dossier
  // a small merchant has one name, and no licence
  Object.assign(merchant, busType === '4' ? { busName, refName: busName, busNo: '' } : { busName, refName, busNo })
  Object.assign(merchant.account, { accountType, accountName, accountNo, bankName, branchname })
  const [licence, legal, settler] = [dossier.busEndDate, dossier.credEndDate, dossier.accCredEndDate]
  const ends = { '00': licence || longTerm, '01': legal || longTerm, '02': settler || longTerm }
  Object.assign(profileOf(db, merchant), { busType, busAddr, custName, credNo, phone, accCredNo, ends })
  const people = (dossier.beneficiaryExtraList as Fields[]).map((person, i, all) => ({
    ...person,
    id: person.id || `B${Math.max(0, ...all.map(({ id }) => Number(id?.slice(1)) || 0)) + i + 1}`,
  }))
  papers(db)[merchant.custId] = { ...dossier, beneficiaryExtraList: people }
}

export function amendDossier(db: Db, merchant: Merchant, fields?: Dossier) {
  fileDossier(db, merchant, { ...dossierOf(db, merchant), ...fields })
  return merchant
}

/** { custId, …fields }: writes these into the merchant's dossier, and tells all of it, unmasked. */
steering('amendDossier', ({ db, p }) => {
  const merchant = db.merchants.find(({ custId }) => custId === p.custId)
  if (!merchant) throw new Error(`No merchant ${p.custId}`)
  return dossierOf(db, amendDossier(db, merchant, p))
})
