import { defineComponent, h, type PropType, type VNode } from 'vue'
import type { RunMark } from './markRuns'
import RunCard from './RunCard.vue'

/** Draws one row by its list's slot. It stays as it is when others come: a long list must not stutter. */
export const ListRow = defineComponent({
  props: {
    draw: { type: Function as PropType<(drawn: never) => unknown>, required: true },
    row: { type: Object, required: true },
    index: { type: Number, required: true },
    mark: { type: Number as PropType<RunMark>, required: true },
    inCard: Boolean,
  },
  setup(props) {
    const row = () => props.draw({ row: props.row, index: props.index, mark: props.mark } as never) as VNode[]
    return () => (props.inCard ? h(RunCard, { mark: props.mark }, row) : row())
  },
})
