/*
 * Turns report figures into option objects for ECharts, one for grouped bars over time and one for
 * a doughnut of pay channels. Both only map their arguments and keep no state, so new figures need
 * a new description. Positions carry the meaning: labels, values and slices are matched by index.
 */
import type { EChartsCoreOption } from 'echarts/core'
import { decimal } from '@/core/money'

// What the charts show, as descriptions for the chart library. It cannot read the theme's tokens.

const seriesColors = ['#FBAA58', '#54AC8D']
const quiet = { color: '#666666', fontFamily: 'Figures, sans-serif', fontSize: 10 }
const hairline = { lineStyle: { color: '#ecedf0' } }

/**
 * Each series holds one value per label in the same order, since the tooltip looks both up with
 * one index.
 */
export interface Bars {
  labels: string[]
  series: { name: string; values: string[] }[]
}

/**
 * The label "3月16日" breaks after the month, while "12月" stays on one line because nothing follows
 * its 月.
 */
export const bars = ({ labels, series }: Bars): EChartsCoreOption => ({
  color: seriesColors,
  grid: { top: '5%', left: 0, right: 0, bottom: 0, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
  xAxis: {
    type: 'category',
    data: labels,
    axisLine: hairline,
    axisTick: { show: true, alignWithLabel: true, interval: 0 },
    // seven dates fit a narrow phone only in two lines
    axisLabel: { ...quiet, interval: 0, formatter: (label: string) => label.replace(/月(?=.)/, '月\n') },
  },
  yAxis: { type: 'value', minInterval: 1, axisLabel: quiet, splitLine: hairline },
  tooltip: {
    trigger: 'axis',
    triggerOn: 'click',
    axisPointer: { type: 'shadow' },
    confine: true,
    textStyle: { color: quiet.color },
    shadowBlur: 0,
    shadowOffsetX: 0,
    shadowOffsetY: 0,
    // drawn as text, never as HTML
    renderMode: 'richText',
    // An axis tooltip gets one entry per series, all at the same index, so the first entry is
    // enough to find the label and every value.
    formatter: ([{ dataIndex }]: [{ dataIndex: number }]) =>
      [labels[dataIndex], ...series.map(({ name, values }) => `${name}：${values[dataIndex]}`)].join('\n'),
  },
  series: series.map(({ name, values }) => ({
    type: 'bar',
    name,
    data: values,
    barWidth: '30%',
    itemStyle: { borderRadius: [2, 2, 0, 0] },
  })),
})

interface Slice {
  name: string
  color: string
  totalTxAmt?: string
  isChosen: boolean
}

/**
 * A slice without a value stays in the list, so the index of a slice is still that of its channel.
 * If the sum is zero, no sectors are drawn in place of real shares.
 */
export const doughnut = (slices: Slice[]): EChartsCoreOption => ({
  series: {
    type: 'pie',
    name: '支付方式',
    radius: ['55%', '80%'],
    itemStyle: { borderRadius: 4, borderColor: '#fff', borderWidth: 2 },
    label: { show: false },
    labelLine: { show: false },
    emphasis: { disabled: true },
    selectedMode: 'single',
    selectedOffset: 4,
    stillShowZeroSum: false,
    emptyCircleStyle: { color: '#f6f6f9' },
    data: slices.map(({ name, color, totalTxAmt, isChosen }) => ({
      name,
      // a channel that has given back more than it took has no slice
      value: decimal(totalTxAmt).gt(0) ? decimal(totalTxAmt).toNumber() : undefined,
      itemStyle: { color },
      selected: isChosen,
    })),
  },
})
