export { figuresOf } from './figuresOf'
export { default as LoadState } from './LoadState.vue'
export { useRecord, type Read } from './useRecord'
