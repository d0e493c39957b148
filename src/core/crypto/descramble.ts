import { settings } from '@/settings'

/** The characters at the steps' distances; then each half of them is read through its own alphabet. */
export function unscramble(text: string, steps: string, first: string, second: string, output: string) {
  const picked: string[] = []
  for (let place = 0; place < text.length; place += Number(steps[(picked.length - 1) % 16]) + 1) {
    picked.push(text[place]!)
  }

  const read = (character: string, alphabet: string) => output[alphabet.indexOf(character)]
  const half = picked.length / 2
  // the middle one of an odd number belongs to both halves, and more to the second
  return picked.map((c, i) => (i >= Math.floor(half) && read(c, second)) || (i < half && read(c, first)) || c).join('')
}

/** The working key in a setting that is stored scrambled. */
export function descramble(text: string) {
  const { RANDOM_STR_1, RANDOM_STR_2, RANDOM_STR_3, DEFAULT_STR } = settings.keys
  return unscramble(text, RANDOM_STR_3, RANDOM_STR_1, RANDOM_STR_2, DEFAULT_STR)
}

/** The same for the key of the storage on the phone, which has tables of its own. */
export function descrambleLocal(text: string) {
  const { LOCAL_STR_1, LOCAL_STR_2, LOCAL_STR_3, LOCAL_DEFAULT_STR } = settings.keys
  return unscramble(text, LOCAL_STR_3, LOCAL_STR_1, LOCAL_STR_2, LOCAL_DEFAULT_STR)
}
