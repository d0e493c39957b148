let ahead = 0

/** A moment in milliseconds as the clocks in China show it: in the local fields of the date, wherever the phone is. */
export const inChina = (moment: number) => new Date(new Date(moment + 8 * 3_600_000).toISOString().slice(0, -1))

/** The app's only source of the present moment: the phone's clock, which the backend puts right. */
export const clock = {
  /** the shops' day and time: a merchant on a journey asks for their today, not for his own */
  now: () => inChina(clock.stamp()),
  /** milliseconds, to compare with those of the backend */
  stamp: () => Date.now() + ahead,
  /**
   * The backend has written an answer at `written`, by its own clock. That lies between the question, `asked`, and the
   * present, or this clock is wrong. The answer names whole seconds.
   */
  follow(written: number, asked: number) {
    const off = written - Math.min(Math.max(written, asked), clock.stamp())
    if (Math.abs(off) > 1000) ahead += off
  },
  /** from now on the clock runs on from this moment; without one, with the device again */
  set(moment?: Date | number) {
    ahead = moment === undefined ? 0 : +moment - Date.now()
  },
}
