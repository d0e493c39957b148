/**
 * The class of words that stand in the middle: their lines end after a phrase. Not where one is longer than a line may
 * be, for then its comma would begin the next.
 */
export const phrased = (text = '') => !/[^\s，。、；：！？,;!?]{16}/.test(text) && 'phrased'
