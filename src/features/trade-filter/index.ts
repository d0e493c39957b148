// The form and the result view fill pages of other areas too.
export { default as FilterPage } from './FilterPage.vue'
export { default as FilterResultPage } from './FilterResultPage.vue'
