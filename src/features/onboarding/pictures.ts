import { Api } from '@/core/api'
import type { OnboardingDraft } from './draft'

/** The stored pictures of a record: each path, and how its address is renewed. */
const picturesOf = <Name extends string>(record: Record<NoInfer<Name | `${Name}Full`>, string>, ...names: Name[]) =>
  names.map((name) => ({
    path: record[name],
    show: (address: string, path: string) => record[name] === path && (record[`${name}Full`] = address),
  }))

/** The addresses that show stored pictures run out: this asks for new ones. A picture that has gone meanwhile gets none. */
export async function updStoreImage({ main, settlement, aside, other }: OnboardingDraft) {
  const showAdditional = (address: string, path: string) =>
    other.addPicList.forEach((one, i) => one === path && (other.addPicListFull[i] = address))
  const pictures = [
    ...picturesOf(main, 'businessLicensePhoto', 'accountPermitPhoto', 'unitCertificationPhoto'),
    ...picturesOf(settlement, 'credPhotoFront', 'credPhotoBack', 'authPic', 'jsrcPhoto'),
    ...picturesOf(settlement, 'credPicF', 'credPicB', 'authCert', 'credPicAccredit'),
    ...picturesOf(aside.papers, 'credPhotoFront', 'credPhotoBack'),
    ...picturesOf(aside.account, 'authPic', 'jsrcPhoto'),
    ...picturesOf(other, 'doorHeaderPhoto', 'indoorScenePhoto', 'cashierPhoto'),
    ...other.addPicList.map((path) => ({ path, show: showAdditional })),
    ...other.beneficiaryExtraList.flatMap((one) => picturesOf(one, 'beneficiarCredFront', 'beneficiarCredBack')),
  ].filter(({ path }) => path)
  if (!pictures.length) return

  const filePaths = pictures.map(({ path }) => path)
  const answer = await Api.request.useReqImageUrls<string[] | undefined>({ filePaths }).catch(() => undefined)
  pictures.forEach(({ path, show }, i) => answer?.data?.[i] && show(answer.data[i], path))
}
