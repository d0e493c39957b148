/*
 * Supplies the phrases and styled pieces that the agreement texts share.
 */
import type { Block } from '@/kit/rows'
import { settings } from '@/settings'
import { isSecondProductLine } from '../editions'

const { company, product, secondProduct } = settings.openShop

export const bold = (text: string) => ({ text, bold: true })

/** A clause of which only the subject is settled. */
export const pending = (subject: string) => `${subject}：本条内容待发布`

export const us = `${company}（以下简称“我司”）`
export const customerService = `客服（电话：${settings.serviceHotline}）`

/**
 * The product is chosen once, when the module loads, so a later change of settings does not reach
 * it.
 */
export const versionLines: Block[] = [
  '版本：V1.0',
  [bold(`适用产品：${isSecondProductLine ? secondProduct : product}`)],
]
