import { Api } from '@/core/api'
import { ask, type Question } from '@/kit/dialogs'
import { findPosition, isPermitted } from '@/kit/media'
import { useSubmit } from '@/kit/submitting'
import type { Position } from '@/platform/location'

/** Undefined: the user refuses it, or has been told why there is none. */
async function askPosition(question: Question) {
  if ((await ask(question)) !== 'confirm' || !(await isPermitted('LOCATION'))) return
  return findPosition()
}

/** Tells the backend where a merchant is, once the user allows it: "1" to open withdrawal, "2" to change the card. */
export function useLocationLog(collectionType: '1' | '2', question: Question) {
  const { runAsync } = Api.request.useReqLocCollectionLog()
  let position: Position | undefined
  return useSubmit(
    (custId: string) => {
      const { longitude, latitude, address } = position!
      return runAsync({ custId, collectionType, longitude, latitude, busAddr: address })
    },
    { prepare: async () => !!(position = await askPosition(question)) },
  )
}
