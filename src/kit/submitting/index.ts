export { inTime } from './inTime'
export { useReloadAfter } from './useReloadAfter'
export { noResult, useSubmit, type End, type Steps } from './useSubmit'
export { tell } from './watchOver'
