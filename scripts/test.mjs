import { spawn } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { resolve } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { stripVTControlCharacters } from 'node:util'
import { codeFiles, filesOf } from './areas.mjs'
import { findBrowser, installBrowser, installPackages } from './setup.mjs'

/** `npm test` checks everything; `npm test -- refunds lists` what belongs to these areas, with few workers. */
const areas = process.argv.slice(2)
const files = [...new Set(areas.flatMap(filesOf))]

installPackages()
installBrowser()
if (!areas.length) await waitForTurn()

// this run's build, and the pictures of its failed journeys
mkdirSync('.cache', { recursive: true })
const folder = mkdtempSync('.cache/run-')
const env = {
  ...process.env,
  CHROMIUM: findBrowser(),
  DIST: `${folder}/dist`,
  PATH: `node_modules/.bin:${process.env.PATH}`,
}
const told = []

/** A full run fills the machine. It holds a port, which all checkouts see and which is free again however it ends. */
async function waitForTurn() {
  const take = () =>
    new Promise((taken, failed) =>
      createServer()
        .unref()
        .on('error', (error) => (error.code === 'EADDRINUSE' ? taken(false) : failed(error)))
        .listen(21743, '127.0.0.1', () => taken(true)),
    )
  if (await take()) return
  console.info('Waiting for another full run on this machine (it holds port 21743) …')
  while (!(await take())) await pause(1000)
}

/** One line a step; a step that failed shows all that it said. What `telling` finds is said again at the end. */
function step(name, command, telling) {
  const begun = performance.now()
  const child = spawn(command, { shell: true, env, stdio: ['ignore', 'pipe', 'pipe'] })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8')
    stream.on('data', (text) => (output += text))
  }
  return new Promise((done) =>
    child.on('close', (code) => {
      const passed = code === 0
      output = stripVTControlCharacters(output)
      const seconds = ((performance.now() - begun) / 1000).toFixed(1)
      console.info(`${passed ? '✓' : '✗'} ${name.padEnd(12)} ${seconds.padStart(6)} s`)
      if (!passed) console.info(output)
      if (telling) told.push(...(output.match(telling) ?? ['none ran']).map((text) => `${name}: ${text}`))
      done(passed)
    }),
  )
}

/** Over the areas' files of that kind, if they have any; in a full run as `whole` says. */
function check(name, command, { kind, whole = '', few = '', telling }) {
  const mine = files.filter((file) => kind.test(file))
  if (!areas.length) return step(name, `${command} ${whole}`, telling)
  if (mine.length) return step(name, `${command} ${few} ${mine.join(' ')}`, telling)
  told.push(`${name}: none`)
  return true
}

/** The areas' files, and those that declare something for everybody. */
function typesOfAreas() {
  const isChecked = (file) => files.includes(file) || /^declare (global|module)/m.test(readFileSync(file, 'utf8'))
  const include = codeFiles().filter((file) => /\.(ts|vue)$/.test(file) && isChecked(file))
  const project = {
    extends: resolve('tsconfig.json'),
    compilerOptions: { tsBuildInfoFile: resolve(`.cache/types-${areas.join('-').replace(/\W/g, '-')}.json`) },
    include: include.map((file) => resolve(file)),
  }
  writeFileSync(`${folder}/tsconfig.json`, JSON.stringify(project))
  return folder
}

function journeys(isBuilt) {
  if (!isBuilt) {
    told.push('journeys: there was no build to run them in')
    return false
  }
  return check('journeys', `playwright test --output ${folder}/journeys`, {
    kind: /^e2e\/.*\.test\.ts$/,
    few: '--workers=2',
    telling: /[\w -]+: \d+ KB of \d+|\d+ (passed|failed|skipped)\b.*(\n {4}.+)*/g,
  })
}

const [isBuilt, ...results] = await Promise.all([
  step('build', `vite build --mode mock --outDir ${env.DIST}`),
  step('types', `vue-tsc --project ${areas.length ? typesOfAreas() : '.'}`),
  check('lint', 'eslint', { kind: /\.(ts|vue|mjs)$/, whole: '--cache --cache-location .cache/lint .' }),
  check('layout', 'prettier --check --log-level warn', {
    kind: /./,
    whole: '--cache --cache-location .cache/layout .',
  }),
  check('unit tests', 'vitest run', {
    kind: /^(?!e2e).*\.test\.ts$/,
    few: '--maxWorkers=2',
    telling: /(?<=Tests  ).+/,
  }),
])
// they fill the machine: beside them, unit tests ran out of time
results.push(await journeys(isBuilt))

console.info(told.join('\n'))
const passed = results.every(Boolean)
rmSync(passed ? folder : env.DIST, { recursive: true, force: true })
process.exitCode = passed ? 0 : 1
