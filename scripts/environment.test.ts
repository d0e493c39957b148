// @vitest-environment node
import { readFileSync } from 'node:fs'
import { loadEnv } from 'vite'
import { expect, test } from 'vitest'
import { settingNames, settingProblems } from './environment'

/**
 * `loadEnv` lays `.env.mock` over `.env` and by default keeps only names that begin with VITE_.
 */
const whole = loadEnv('mock', '.')

test('.env.example lists just what src/settings.ts reads, and .env.mock has a value for it', () => {
  // Without an anchor the pattern also finds names in commented lines, so `# VITE_X=` counts as
  // listed.
  const listed = readFileSync('.env.example', 'utf8').match(/VITE_\w+(?==)/g)!
  expect(listed.sort()).toEqual(settingNames().sort())
  expect(settingProblems(whole)).toEqual([])
})

// Problems come in the order in which src/settings.ts reads the names, not that of the changes.
test.each([
  [{ VITE_API: undefined, VITE_DES_KEY: ' ' }, ['VITE_DES_KEY is missing', 'VITE_API is missing']],
  [{ VITE_API: 'api.example.com' }, ['VITE_API is no address: api.example.com']],
  [{ VITE_CHAT: 'https://' }, ['VITE_CHAT is no address: https://']],
  [{ VITE_API: 'https://api.example.com', VITE_TRUSTED_HOSTS: undefined }, []],
])('settings with %j', (changes, problems) => expect(settingProblems({ ...whole, ...changes })).toEqual(problems))
