/** The app's only source of the present moment, so that a test, or the sandbox, can set it. */
let ahead = 0

export const clock = {
  now: () => new Date(Date.now() + ahead),
  /** from now on the clock runs on from this moment; without one, with the device again */
  set(moment?: Date | number) {
    ahead = moment === undefined ? 0 : +moment - Date.now()
  },
}
