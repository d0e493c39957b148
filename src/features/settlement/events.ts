import { emit } from '@/platform/pages'

/** A balance or the state of an opening has changed, or may have: the settle list reads again. */
export const RefreshMerListEvent = 'RefreshMerListEvent'
/** The same for the settle settings. */
export const RefreshMerInfoEvent = 'RefreshMerInfoEvent'

export const refreshList = () => emit(RefreshMerListEvent)
export const refreshSettings = () => emit(RefreshMerInfoEvent)
