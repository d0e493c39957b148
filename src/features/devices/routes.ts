import type { Route } from '@/platform/pages'

export default [] satisfies Route[]
