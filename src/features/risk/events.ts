/** A record has been answered, or may have been: its list and the merchant's counts are read again. */
export const commitRiskSuccess = 'commitRiskSuccess'
