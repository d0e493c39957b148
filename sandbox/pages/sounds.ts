import type { Door } from '../door.ts'

const rate = 8000
const noteLength = rate / 4
const scale = [523, 587, 659, 784, 880]

/** /<name>.wav: a chime of six notes, which its name chooses. It stands for whatever a sound box would say. */
export const sound: Door = ({ path }) => {
  const name = Buffer.from(path.replace(/\.wav$/, '').padStart(6))
  const notes = [...name.subarray(-6)].map((letter) => scale[letter % scale.length]!)
  const samples = Buffer.from(
    notes.flatMap((pitch) =>
      Array.from(
        { length: noteLength },
        (_, i) => 128 + 40 * (1 - i / noteLength) * Math.sin((2 * Math.PI * pitch * i) / rate),
      ),
    ),
  )
  const words = (...numbers: number[]) => Buffer.from(Uint32Array.from(numbers).buffer)
  // plain samples of eight bits on one channel
  const format = words(16, 1 | (1 << 16), rate, rate, 1 | (8 << 16))
  const parts = ['RIFF', words(36 + samples.length), 'WAVEfmt ', format, 'data', words(samples.length), samples]
  return {
    type: 'audio/wav',
    body: Buffer.concat(parts.map((part) => (typeof part === 'string' ? Buffer.from(part) : part))),
  }
}
