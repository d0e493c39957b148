import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { loadEnv } from 'vite'
import { defineConfig } from 'vitest/config'
import { chunks } from './scripts/chunks.ts'
import { environment } from './scripts/environment.ts'
import { rpx } from './scripts/rpx.ts'

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** The script of public/hybrid/html/pdf/show_pdf.html, which looks for it beside itself. */
const showPdf = { source: 'src/platform/native/showPdf.ts', built: 'hybrid/html/pdf/show_pdf.js' }

export default defineConfig({
  base: './',
  plugins: [
    environment(),
    // neither we nor Vant write components with options, whose support would weigh on the first visit
    vue({ features: { optionsAPI: false } }),
    {
      // the first page waits for it: asked for by the script, it would cost a round trip more
      name: 'workshop-comes-early',
      transformIndexHtml: (_, { bundle = {} }) =>
        Object.keys(bundle)
          .filter((file) => /\/workshop-.*\.js$/.test(file))
          .map((file) => ({ tag: 'link', attrs: { rel: 'modulepreload', href: `./${file}` }, injectTo: 'head' })),
    },
    {
      name: 'lost-code-is-asked-for-again',
      apply: 'build',
      enforce: 'pre',
      load: {
        filter: { id: /vite\/preload-helper/ },
        handler: () => `export { loadCode as __vitePreload } from '${at('src/platform/loadCode.ts')}'`,
      },
    },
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
  resolve: { alias: { '@': at('src'), [`/${showPdf.built}`]: at(showPdf.source) } },
  // not the sandbox's web pages
  optimizeDeps: { entries: ['index.html', showPdf.source] },
  // as the PDF viewer loads it
  worker: { format: 'es' },
  build: {
    target: ['chrome92', 'safari15.5'],
    // a script that needs no other is named too: `loadCode` fetches what is listed here
    modulePreload: { polyfill: false, resolveDependencies: (file, files) => (files.length ? files : [file]) },
    assetsInlineLimit: 0,
    rolldownOptions: {
      input: ['index.html', showPdf.source],
      preserveEntrySignatures: false,
      output: {
        codeSplitting: chunks(),
        entryFileNames: ({ name }) => (name === 'showPdf' ? showPdf.built : 'assets/[name]-[hash].js'),
      },
    },
  },
  test: {
    environment: 'happy-dom',
    // a fresh context for each file, but the same process: the DOM's library loads once
    pool: 'vmForks',
    vmMemoryLimit: '500MB',
    maxWorkers: '50%',
    setupFiles: 'scripts/testSetup.ts',
    env: { ...loadEnv('mock', import.meta.dirname), MODE: 'mock', TZ: 'Asia/Shanghai' },
    include: ['{src,sandbox,scripts}/**/*.test.ts'],
    server: { deps: { inline: ['vant'] } },
    // the checks run side by side
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
})
