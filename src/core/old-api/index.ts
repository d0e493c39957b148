export * from './operations'
export { recordOf } from './gmCall'
export { gmApiByCode, useGMRequest } from './hooks'
export type * from './types'
