import { appTheme } from '@/theme'
import done from '@/theme/pictures/backLockDone.svg'
import menuKey from '@/theme/pictures/backLockMenuKey.svg'
import pull from '@/theme/pictures/backLockPull.svg'
import swipe from '@/theme/pictures/backLockSwipe.svg'
import tapLock from '@/theme/pictures/backLockTap.svg'
import iconMoreSetHuaWwei from '@/theme/pictures/iconMoreSetHuaWwei.svg'
import iconMoreSetOPPO from '@/theme/pictures/iconMoreSetOPPO.svg'
import iconMoreSetOther from '@/theme/pictures/iconMoreSetOther.svg'
import iconMoreSetVIVO from '@/theme/pictures/iconMoreSetVIVO.svg'
import iconMoreSetXiaoMi from '@/theme/pictures/iconMoreSetXiaoMi.svg'

export type Step = [picture?: string, caption?: string]

const findApp = `找到“${appTheme.appName}”`
const pullCard: Step = [pull, `${findApp}向下滑动卡片`]
const locked: Step = [done, '出现锁定图标即设置成功']

/** How to lock the app in the phone's list of tasks, so that it goes on announcing payments. */
export const generalGuide: Step[] = [[swipe, '手机主屏幕上滑进入多任务界面'], pullCard, locked]

/** A brand's guide is opened by its place in this list. */
export const brands: { name: string; icon: string; steps: Step[] }[] = [
  {
    name: '华为/荣耀',
    icon: iconMoreSetHuaWwei,
    steps: [
      [menuKey, '点击手机“菜单”进入多任务界面'],
      [tapLock, `${findApp}点击“锁定”图标`],
      [done, '图标变为已锁定即设置成功'],
    ],
  },
  {
    name: '小米/红米',
    icon: iconMoreSetXiaoMi,
    steps: [[menuKey, '点击手机“菜单”按钮'], pullCard, [tapLock, '点击“锁定”图标'], locked],
  },
  { name: 'OPPO', icon: iconMoreSetOPPO, steps: generalGuide },
  {
    name: 'VIVO',
    icon: iconMoreSetVIVO,
    steps: [
      [swipe, '手机主屏幕上滑进入控制中心'],
      [pull, `${findApp}并下拉出现小锁图标`],
      [tapLock, '点击小锁图标'],
      locked,
    ],
  },
  { name: '其他品牌', icon: iconMoreSetOther, steps: generalGuide.map(([picture]) => [picture]) },
]

/** One empty step for a brand that is not known. */
export const brandGuide = (index?: string): Step[] => brands.find((_, i) => String(i) === index)?.steps ?? [[]]
