/*
 * Pins down how queries are written and read back, and how a route is brought to its registered
 * form.
 */
import { expect, test } from 'vitest'
import { plainRoute, readAddress, writeQuery } from './address'

test.each([
  [{ x: 1, y: 'b c', z: true }, 'x=1&y=b%20c&z=true'],
  [{ f: { g: 2 }, h: [1, 2] }, 'f%5Bg%5D=2&h%5B%5D=1&h%5B%5D=2'],
  [{ f: { g: { h: 'i' } }, none: undefined, nil: null, list: [], zero: 0, text: '' }, 'f%5Bg%5D%5Bh%5D=i&zero=0&text='],
])('query of %j', (values, query) => expect(writeQuery(values)).toBe(query))

// Only the first "?" and the first "=" separate, so a nested address survives whole. The malformed
// `%zz` stays as written.
test.each([
  ['/a/b?x=%25&y=a%20b&z=%zz&w', { x: '%', y: 'a b', z: '%zz', w: '' }],
  ['/a/b?x=a%2525&url=http://h/?a=b', { x: 'a%25', url: 'http://h/?a=b' }],
])('%s is decoded once', (url, query) => {
  expect(readAddress(url)).toEqual({ route: 'a/b', path: url, query })
})

test('values join the query that is there', () =>
  expect(readAddress('a?x=1', { name: '5% & more' })).toEqual({
    route: 'a',
    path: '/a?x=1&name=5%25%20%26%20more',
    query: { x: '1', name: '5% & more' },
  }))

// The first takes two rounds, `%252F` to `%2F` to "/"; a malformed escape gives no route.
test.each([
  ['v2%252Fpages%252Fa', 'v2/pages/a'],
  ['/v2/pages/a', 'v2/pages/a'],
  ['a%zz', ''],
])('the plain route of %s', (route, plain) => expect(plainRoute(route)).toBe(plain))
