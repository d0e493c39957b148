import { late } from '@/kit/media/late'

/** The library is heavy, and nothing else on the page waits for it. */
export const LateChart = late(() => import('./ReportChart.vue'))
