import { defineConfig } from '@playwright/test'
import { browser, phone } from './e2e/phone.ts'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  outputDir: '.cache/e2e',
  fullyParallel: true,
  // each keeps a core busy: journeys wait for nothing else
  workers: '100%',
  // long enough for a machine that does other things as well
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: { ...phone(), deviceScaleFactor: 1, launchOptions: browser, screenshot: 'only-on-failure' },
})
