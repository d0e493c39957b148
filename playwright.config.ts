import { defineConfig } from '@playwright/test'
import { browser, phone } from './e2e/phone.ts'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  outputDir: '.cache/e2e',
  fullyParallel: true,
  workers: '50%',
  timeout: 30_000,
  // a busy machine can miss a toast: what passes the second time is reported as flaky
  retries: 1,
  reporter: 'list',
  use: { ...phone(), launchOptions: browser, screenshot: 'only-on-failure' },
})
