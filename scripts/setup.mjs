/*
 * Prepares a machine for building and testing the app. Packages are installed only if those
 * present differ from the lock file; a browser and a Chinese font only if a search finds none.
 * Importing the module already moves the process to the root of the repository, on which the
 * relative paths here depend. If npm reports a failure, or there is still no browser after
 * installing, the process ends.
 */
import { spawnSync } from 'node:child_process'
import { accessSync, constants, existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// runs before any package is installed: nothing but Node's own modules here

const root = join(import.meta.dirname, '..')
process.chdir(root)

const run = (command, args, stdio = 'inherit') => spawnSync(command, args, { stdio, encoding: 'utf8' })
const packagesOf = (lock) => Object.entries(JSON.parse(readFileSync(lock, 'utf8')).packages)

function packagesAreThere() {
  const installed = 'node_modules/.package-lock.json'
  if (!existsSync(installed)) return false
  const versions = new Map(packagesOf(installed).map(([path, { version }]) => [path, version]))
  // The entry with the empty path is the project itself. Optional packages may rightly be absent
  // on this platform, so they are not compared.
  return packagesOf('package-lock.json').every(
    ([path, { version, optional }]) => !path || optional || versions.get(path) === version,
  )
}

export function installPackages() {
  if (packagesAreThere()) return
  console.info('Installing packages …')
  const { status } = run('npm', ['install', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'])
  if (status) process.exit(status)
}

/** The browser for tests and pictures: the one that CHROMIUM names, or one on the path. */
export function findBrowser() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  // The order of PATH counts first, that of the names only within one folder.
  const files = process.env.PATH.split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)))
  return files.find(isProgram)
}

function isProgram(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** A browser, and a font that has Chinese characters. */
export function installBrowser() {
  const missing = []
  if (!findBrowser()) missing.push('chromium-headless-shell')
  // Where `fc-list` itself is absent, `spawnSync` does not throw but leaves `stdout` null, which
  // counts as a missing font.
  if (!run('fc-list', [':lang=zh'], 'pipe').stdout) missing.push('fontconfig', 'fonts-wqy-microhei')
  if (!missing.length) return

  console.info(`Installing ${missing.join(', ')} …`)
  // With `-n` sudo fails instead of waiting for a password.
  const asRoot = process.getuid?.() === 0 ? [] : ['sudo', '-n']
  for (const step of [['update'], ['install', '-y', '--no-install-recommends', ...missing]]) {
    const [command, ...args] = [...asRoot, 'env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get', '-qq', ...step]
    run(command, args, ['ignore', 'ignore', 'inherit'])
  }
  if (findBrowser()) return
  console.error('No browser: install Chromium, or name one in the variable CHROMIUM.')
  process.exit(1)
}
