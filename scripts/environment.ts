import { readFileSync } from 'node:fs'
import { loadEnv, type Plugin } from 'vite'

export const environments = ['mock', 'dev', 'test', 'pre', 'sim', 'prod_and', 'prod_ios']

const namesIn = (file: string, pattern: RegExp) =>
  [...readFileSync(file, 'utf8').matchAll(pattern)].map(([, name]) => name!)

/** What the app reads, as src/settings.ts says itself. */
export const settingNames = () => namesIn('src/settings.ts', /\benv\.(VITE_\w+)/g)

/** What is wrong with an environment's settings, a line for each. */
export function settingProblems(values: Record<string, string | undefined>) {
  const addresses = namesIn('src/settings.ts', /\baddress\(env\.(VITE_\w+)/g)
  const listed = namesIn('.env.example', /^(?:# )?(VITE_\w+)=/gm)
  const optional = namesIn('.env.example', /^# (VITE_\w+)=/gm)
  return settingNames().flatMap((name) => {
    const value = values[name]?.trim()
    if (!listed.includes(name)) return `${name} is not explained in .env.example`
    if (!value) return optional.includes(name) ? [] : `${name} is missing`
    const isAddress = /^(https?:\/\/|\/)/.test(value) && URL.canParse(value, 'https://app')
    return addresses.includes(name) && !isAddress ? `${name} is no address: ${value}` : []
  })
}

function check(mode: string) {
  if (!environments.includes(mode))
    throw new Error(`Name the environment: npm run build -- ${environments.join(' | ')}`)
  const problems = settingProblems(loadEnv(mode, '.'))
  if (problems.length)
    throw new Error([`The settings of ${mode} (.env.${mode}) are not whole:`, ...problems].join('\n  '))
}

const workshop =
  /\/src\/(workshop\.ts|platform\/simulator\/|features\/developer\/(?!routes)|(platform\/pages|shell\/start)\/handles)/

/** Builds for a named environment with all its settings, or not at all; the workshop is in the sandbox's build only. */
export function environment(): Plugin {
  let isWorkshop = false
  return {
    name: 'environment',
    config({ build }, { command, mode }) {
      isWorkshop = command === 'serve' || mode === 'mock'
      if (!isWorkshop) check(mode)
      // apart, so that nobody ships the sandbox's build by mistake
      const outDir = build?.outDir ?? (isWorkshop ? 'dist' : `build/${mode}`)
      return { define: { __WORKSHOP__: isWorkshop }, build: { outDir } }
    },
    generateBundle(_, bundle) {
      const modules = Object.values(bundle).flatMap((file) => (file.type === 'chunk' ? file.moduleIds : []))
      const shipped = isWorkshop ? [] : modules.filter((id) => workshop.test(id))
      if (shipped.length) this.error(['The workshop must not be shipped:', ...shipped].join('\n  '))
    },
  }
}
