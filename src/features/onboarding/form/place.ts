import { Api } from '@/core/api'
import { findPosition, isPermitted, pickOnMap } from '@/kit/media'
import { toast } from '@/platform/feedback'
import { geocodeAddress, toGeocodeResult, type Position } from '@/platform/location'
import { pauseTaps } from '@/platform/pages'
import type { OnboardingDraft } from '../draft'
import type { Form } from './form'

type Area = Partial<Record<`${'province' | 'city' | 'county'}${'Code' | 'Name'}`, string>>

/** Undefined where no merchants are taken on, and after a failure, which the request tells. */
async function openArea({ main, config }: OnboardingDraft, areaCode?: string) {
  if (!areaCode) return undefined
  const params = { busType: main.busType, areaCode, prodLineId: config.prodLineId }
  const answer = await Api.request.useReqIsAreaOpen<Area | undefined>(params).catch(() => undefined)
  return answer?.data?.countyCode ? answer.data : undefined
}

const namesOf = ({ provinceName = '', cityName = '', countyName = '' }: Area) => [provinceName, cityName, countyName]

function setArea(form: Form, area: Area) {
  if (!form.edits('merMainInfo.areaId')) return
  const { provinceCode = '', cityCode = '', countyCode = '' } = area
  Object.assign(form.draft.main, { areaId: countyCode, _areaName_: namesOf(area).join('') })
  form.memory.area = [provinceCode, cityCode, countyCode]
}

/** The address loses what the area's row says. One in another district stays whole, or it would name a wrong place. */
function shortenAddress({ draft: { main } }: Form, area: Area) {
  if (main.areaId && main.areaId !== area.countyCode) return
  main.busAddr = namesOf(area).reduce((rest, name) => rest.replace(name, ''), main.busAddr)
}

/** Splits the whole address in the draft into area and rest. What the user has changed meanwhile stays. */
export async function splitAddress(form: Form, knownCode?: string) {
  const { main } = form.draft
  const { busAddr, areaId } = main
  const geocoded = () => geocodeAddress(busAddr).then(toGeocodeResult, () => undefined)
  const area = await openArea(form.draft, knownCode ?? (busAddr && (await geocoded())?.code))
  if (!area || main.busAddr !== busAddr || main.areaId !== areaId) return
  setArea(form, area)
  shortenAddress(form, area)
}

/** The draft says where it was filled in. */
function notePosition({ main }: OnboardingDraft, position?: Position) {
  if (!position) return undefined
  main.incomingLongitude = String(position.longitude)
  main.incomingLatitude = String(position.latitude)
  main.incomingAddress = position.address || main.incomingAddress
  return position
}

/** Asks where the phone is. */
export async function refreshPosition(draft: OnboardingDraft) {
  if (!(await isPermitted('LOCATION'))) return undefined
  return notePosition(draft, await findPosition())
}

export async function chooseOnMap(form: Form) {
  pauseTaps()
  const position = notePosition(form.draft, await pickOnMap(toast))
  if (position?.address) form.draft.main.busAddr = position.address
  if (position?.cityCode) await splitAddress(form, position.cityCode)
}

/** Proposes where the phone is, for the area and the address, as far as they are empty. */
export async function proposePlace(form: Form) {
  const { main } = form.draft
  const position = await refreshPosition(form.draft)
  if (!position || (main.busAddr && main.areaId)) return
  const isNew = !main.busAddr
  if (isNew) main.busAddr = position.address ?? ''
  const area = await openArea(form.draft, position.cityCode)
  if (area && !main.areaId) setArea(form, area)
  if (area && isNew) shortenAddress(form, area)
}
