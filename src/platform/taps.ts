import { present } from './native/host'

/**
 * A browser opens its files, other pages and other apps only within a few seconds of a tap. True: they are over. One that
 * does not tell is simply tried.
 */
export const isTapOver = () => navigator.userActivation?.isActive === false

/** When a permission or an answer has taken longer, the user is asked for a tap of its own. False: he declines. */
export const askForTap = (what: string) =>
  present<boolean>(() => import('./native/PhoneDialog.vue'), {
    title: `是否继续${what}？`,
    refuse: '取消',
    accept: '继续',
  }).then(Boolean, () => false)
