export { useReloadAfter } from './useReloadAfter'
export { useSubmit, type End } from './useSubmit'
