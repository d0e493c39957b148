import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { loadEnv } from 'vite'
import { defineConfig } from 'vitest/config'
import { rpx } from './scripts/rpx.ts'

/** the app, and what it shows PDF documents with */
const pages = ['index.html', 'hybrid/html/pdf/show_pdf.html']

export default defineConfig({
  base: './',
  // unless the command names another: the environment whose backend is the sandbox
  mode: 'mock',
  plugins: [
    vue(),
    {
      name: 'vant-font-stays-here',
      enforce: 'pre',
      transform: {
        filter: { id: /vant\/(es|lib)\/.*\.css/ },
        handler: (code: string) => code.replace(/,\s*url\(\/\/[^)]*\)\s*format\("woff"\)/, ''),
      },
    },
  ],
  css: { postcss: { plugins: [rpx()] } },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  // not the sandbox's web pages
  optimizeDeps: { entries: pages },
  build: { target: 'es2022', assetsInlineLimit: 0, rolldownOptions: { input: pages } },
  test: {
    environment: 'happy-dom',
    env: { ...loadEnv('mock', import.meta.dirname), MODE: 'mock' },
    include: ['{src,sandbox,scripts}/**/*.test.ts'],
    server: { deps: { inline: ['vant'] } },
  },
})
