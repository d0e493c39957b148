export * from './operations'
export { gmApiByCode, useGMRequest } from './hooks'
export type * from './types'
