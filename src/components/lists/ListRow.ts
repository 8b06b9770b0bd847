import { defineComponent, type PropType, type VNodeChild } from 'vue'

/** One row of a list. As it draws itself, a further page leaves the many rows before it alone. */
export default defineComponent({
  props: {
    row: null,
    index: { type: Number, required: true },
    draw: { type: Function as PropType<(scope: { row: unknown; index: number }) => VNodeChild>, required: true },
  },
  setup: (props) => () => props.draw({ row: props.row, index: props.index }),
})
