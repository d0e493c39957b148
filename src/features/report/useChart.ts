import type { EChartsCoreOption, EChartsType } from 'echarts/core'
import { onWatcherCleanup, shallowRef, watch, watchEffect, type Ref } from 'vue'

/** Draws the newest description into the element, once the library has come: nothing else on the page waits for it. */
export function useChart(
  element: Readonly<Ref<HTMLElement | null>>,
  description: () => EChartsCoreOption,
  onTap?: (index: number) => void,
) {
  const library = shallowRef<typeof import('./chartLibrary')>()
  const chart = shallowRef<EChartsType>()

  watch([element, library], ([place, { createChart } = {}]) => {
    if (!place || !createChart) return
    const made = createChart(place)
    made.on('click', ({ dataIndex }) => onTap?.(dataIndex))
    const observer = new ResizeObserver(() => place.clientWidth && made.resize())
    observer.observe(place)
    chart.value = made
    onWatcherCleanup(() => {
      chart.value = undefined
      observer.disconnect()
      made.dispose()
    })
  })

  watchEffect(() => {
    const wanted = { animation: false, ...description() }
    chart.value?.setOption(wanted, { notMerge: true })
    // without a connection it is asked for again with the next figures
    if (!library.value) import('./chartLibrary').then((loaded) => (library.value = loaded), console.warn)
  })
}
