/*
 * Adds three entries to the app's menus, each under its own parent and with a page path.
 */
import { menuLine } from '../../data/menus.ts'

menuLine('TMR_JYGJ_ZJGL', 'TMR_JYGJ_ZJGL_JLJ|激励金|coupon|/pages/workbenches/incentive/index|o')
menuLine('TMR_JYGJ_YXGJ', 'TMR_JYGJ_YXGJ_SHBT|商户补贴|tools/coin|/pages/home/merSubsidyInfo/merSubsidyInfoListPage|o')
menuLine('TMR_JYGJ_DPGL', 'TMR_JYGJ_DPGL_CTK|磁条卡认证|tools/card|/pages/workbenches/bankcardAuth/index|o')
