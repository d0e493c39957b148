import type { IconName } from '@/theme/icons'

export interface TabBarItem {
  text: string
  /** of a tab page; the centre item has none */
  pagePath: string
  iconPath?: IconName
  selectedIconPath?: IconName
  /** the raised item in the centre */
  isBump?: boolean
  badge?: number
  dot?: boolean
}
