import { shallowRef } from 'vue'
import { onShow } from './pages'

/** What the phone says of itself, as it is whenever the page shows: the user may return from its settings. */
export function usePhoneState<T>(ask: () => Promise<T>) {
  const state = shallowRef<T>()
  onShow(async () => (state.value = await ask()))
  return state
}
