/*
 * Opens the service number as a tel link without its hyphens.
 */
import { openLink } from '@/platform/links'
import { settings } from '@/settings'

export const callHotline = () => openLink(`tel:${settings.serviceHotline.replaceAll('-', '')}`)
