/*
 * Checks that a request without an answer is remembered, and that the next answer then has the
 * failed pictures loaded again.
 */
import { expect, test, vi } from 'vitest'
import { http } from './http'

test('the first answer after a gap asks again for the pictures that did not come', async () => {
  const picture = document.body.appendChild(document.createElement('img'))
  picture.dataset.failed = ''
  const asked = vi.spyOn(picture, 'src', 'set')
  const answer = async () => new Response('')
  vi.stubGlobal('fetch', vi.fn(answer).mockRejectedValueOnce(new TypeError('offline')))

  await expect(http.get('/takings')).rejects.toThrow()
  expect(asked).not.toHaveBeenCalled()
  // The first answer clears the flag, so the second leaves `src` alone.
  for (let n = 0; n < 2; n++) await http.get('/takings')
  expect(asked).toHaveBeenCalledTimes(1)
})
