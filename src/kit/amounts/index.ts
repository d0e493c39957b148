export { default as AmountRow } from './AmountRow.vue'
export { default as EyeButton } from './EyeButton.vue'
export { default as FeeDialog } from './FeeDialog.vue'
export { default as KeyedAmount } from './KeyedAmount.vue'
