export { useSubmit } from './useSubmit'
