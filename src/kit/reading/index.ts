export { figuresOf } from './figuresOf'
export { default as LoadState } from './LoadState.vue'
export { usePolling } from './usePolling'
export { useRecord, type Read } from './useRecord'
