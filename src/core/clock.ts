let ahead = 0

/** A moment in milliseconds as the clocks in China show it: in the local fields of the date, wherever the phone is. */
export const inChina = (moment: number) => new Date(new Date(moment + 8 * 3_600_000).toISOString().slice(0, -1))

/** The app's only source of the present moment, so that a test, or the sandbox, can set it. */
export const clock = {
  /** the shops' day and time: a merchant on a journey asks for their today, not for his own */
  now: () => inChina(clock.stamp()),
  /** milliseconds, to compare with those of the backend */
  stamp: () => Date.now() + ahead,
  /** from now on the clock runs on from this moment; without one, with the device again */
  set(moment?: Date | number) {
    ahead = moment === undefined ? 0 : +moment - Date.now()
  },
}
