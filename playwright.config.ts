import { defineConfig } from '@playwright/test'
import { browser, phone } from './e2e/phone.ts'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  outputDir: '.cache/e2e',
  fullyParallel: true,
  // journeys wait for the processor only, and each keeps more than a core busy: more at a time are no quicker
  workers: '75%',
  // long enough for a machine that does other things as well
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: { ...phone(), deviceScaleFactor: 1, launchOptions: browser, screenshot: 'only-on-failure' },
})
