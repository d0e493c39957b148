import { installPackages } from './setup.mjs'

/** `npm run build -- <environment> [folder]`; scripts/environment.ts knows what each needs. */
const [mode, outDir] = process.argv.slice(2)

installPackages()
// on a machine that says otherwise, Vue's development build would be shipped
process.env.NODE_ENV = 'production'
const { build } = await import('vite')
try {
  await build({ mode, build: { outDir } })
} catch (failure) {
  console.error(failure.message)
  process.exitCode = 1
}
