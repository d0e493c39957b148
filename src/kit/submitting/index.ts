export { useReloadAfter } from './useReloadAfter'
export { noResult, useSubmit, type End } from './useSubmit'
export { tell } from './watchOver'
