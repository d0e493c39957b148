import { defineComponent, type PropType, type VNode } from 'vue'

/** Draws one row by its list's slot. It stays as it is when others come: a long list must not stutter. */
export const ListRow = defineComponent({
  props: {
    draw: { type: Function as PropType<(drawn: never) => unknown>, required: true },
    row: { type: Object, required: true },
    index: { type: Number, required: true },
    mark: Number,
  },
  setup: (props) => () => props.draw({ row: props.row, index: props.index, mark: props.mark } as never) as VNode[],
})
