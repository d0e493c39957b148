import { spawn } from 'node:child_process'
import { stripVTControlCharacters } from 'node:util'
import { findBrowser, installBrowser, installPackages } from './setup.mjs'

installPackages()
installBrowser()

const env = { ...process.env, CHROMIUM: findBrowser(), PATH: `node_modules/.bin:${process.env.PATH}` }
const told = []
/** `npm test -- refund` runs the tests and journeys whose path has that word. */
const only = process.argv.slice(2).join(' ')

/** One line a step; a step that failed shows all that it said. What `telling` finds is said again at the end. */
function step(name, command, telling) {
  const begun = performance.now()
  const child = spawn(command, { shell: true, env, stdio: ['ignore', 'pipe', 'pipe'] })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8')
    stream.on('data', (text) => (output += text))
  }
  return new Promise((resolve) =>
    child.on('close', (code) => {
      const passed = code === 0
      output = stripVTControlCharacters(output)
      const seconds = ((performance.now() - begun) / 1000).toFixed(1)
      console.info(`${passed ? '✓' : '✗'} ${name.padEnd(12)} ${seconds.padStart(6)} s`)
      if (!passed) console.info(output)
      if (telling) told.push(...(output.match(telling) ?? ['none ran']).map((text) => `${name}: ${text}`))
      resolve(passed)
    }),
  )
}

async function journeys() {
  const built = await step('build', 'vite build --mode mock')
  if (built)
    return step(
      'journeys',
      `playwright test ${only}`,
      /first visit: .+|\d+ (passed|failed|flaky|skipped)\b.*(\n {4}.+)*/g,
    )
  told.push('journeys: there was no build to run them in')
}

// the journeys take longest: the others work beside them and leave them the machine
const results = await Promise.all([
  journeys(),
  step('types', 'nice vue-tsc --noEmit --incremental --tsBuildInfoFile .cache/types'),
  step('lint', 'nice eslint --cache --cache-location .cache/lint .'),
  step('layout', 'nice prettier --cache --cache-location .cache/layout --check --log-level warn .'),
  step('unit tests', `nice vitest run ${only}`, /(?<=Tests  ).+/),
])

console.info(told.join('\n'))
process.exitCode = results.every(Boolean) ? 0 : 1
