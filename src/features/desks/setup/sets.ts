/*
 * Chooses one API's whole page set; without an argument, the current one.
 */
import { currentSet } from './current'
import { olderSet } from './older'

export const pageSet = (isOlder?: boolean) => (isOlder ? olderSet : currentSet)
