import { defineConfig } from '@playwright/test'
import { browser, phone } from './e2e/phone.ts'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  outputDir: '.cache/e2e',
  fullyParallel: true,
  workers: '50%',
  timeout: 30_000,
  reporter: 'list',
  use: { ...phone(), launchOptions: browser, screenshot: 'only-on-failure' },
})
