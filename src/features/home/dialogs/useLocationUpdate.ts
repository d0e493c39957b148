/*
 * Leads one merchant through choosing a place on a map, confirming it and saving it. goLocation
 * fills place and moves step to the confirmation; toConfirmLocation submits that place. Before
 * saving, the names of its area are looked up as codes, which go out with the address and
 * coordinates.
 */
import { ref, shallowRef } from 'vue'
import { Api } from '@/core/api'
import { pickOnMap } from '@/kit/media'
import { useSubmit } from '@/kit/submitting'
import type { Position } from '@/platform/location'

/** Puts the position of a merchant's business right: picked on a map, confirmed, saved. */
export function useLocationUpdate(custId: string) {
  const step = ref<'updateLocation' | 'confirmUpdateLocation' | 'updateLocationSucc' | 'updateLocationFail'>(
    'updateLocation',
  )
  const place = shallowRef<Position>()
  let isPicking = false

  type Area = { provinceCode?: string; cityCode?: string }
  const areas = Api.request.useAreaDataByName<Area | undefined>()
  const positions = Api.request.useUpdatePositionAndAddress()
  // Set by prepare just before the request reads it; a lookup without data sends both codes as
  // undefined.
  let area: Area | undefined

  const { submit, busy } = useSubmit(
    ({ address: busAddr, LONGITUDE: longitude, LATITUDE: latitude }: Position) =>
      positions.runAsync({ custId, provId: area?.provinceCode, cityId: area?.cityCode, busAddr, longitude, latitude }),
    {
      async prepare({ AREA_NAME: areaName, CTIY_NAME: cityName, PRO_NAME: provinceName }) {
        area = (await areas.runAsync({ areaName, cityName, provinceName })).data
      },
      done: () => (step.value = 'updateLocationSucc'),
      refused: () => (step.value = 'updateLocationFail'),
    },
  )

  async function goLocation() {
    // A second tap must not open another map, nor replace the place while it is being saved.
    if (isPicking || busy.value) return
    isPicking = true
    const picked = await pickOnMap()
    isPicking = false
    if (!picked) return
    place.value = picked
    step.value = 'confirmUpdateLocation'
  }
  // Needs a picked place: call it only after goLocation has filled one.
  const toConfirmLocation = () => !isPicking && submit(place.value!)

  return { step, place, busy, goLocation, toConfirmLocation }
}
