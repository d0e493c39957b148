import type { Activation } from '../deviceRequest'

/** The user has left an activation for later. */
export const terAuthBack = 'terAuthBack'

export const activationTitle = '终端激活认证'

/** What every request of an activation names. */
export interface Terminal {
  equipSn: string
  custId?: string
  /** the number of its policy */
  recashNo?: string
}

/** For `devAuthIndex`. */
export const activationQuery = ({ dayAuthTimes, authType }: Activation, { equipSn, custId, recashNo }: Terminal) => ({
  canAuthTimes: dayAuthTimes,
  mrchNo: custId,
  serialNo: equipSn,
  mode: authType === '0' ? 'single' : 'double',
  polId: recashNo,
})
