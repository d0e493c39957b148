import { defineAsyncComponent, h, shallowRef, type Component } from 'vue'
import TextLink from '../controls/TextLink.vue'

/** What is loaded when it is first drawn. Where it does not come, a word stands in its place, and a tap tries again. */
export function late<Piece extends Component>(load: () => Promise<{ default: Piece }>) {
  const retry = shallowRef<() => void>()
  return defineAsyncComponent({
    loader: () => load().then((code) => code.default),
    onError: (_, again) =>
      (retry.value = () => {
        retry.value = undefined
        again()
      }),
    delay: 0,
    loadingComponent: {
      setup() {
        // it was lost on an earlier page
        retry.value?.()
        return () =>
          retry.value &&
          h(TextLink, { class: 'phrased', 'data-failed': '', onClick: retry.value }, () => '加载失败，点击重试')
      },
    },
  })
}
