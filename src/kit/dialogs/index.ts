export { ask, askWith, type Answer, type Question } from './ask'
export { default as QVInfoListPopup } from './QVInfoListPopup.vue'
export { default as Sheet } from './Sheet.vue'
