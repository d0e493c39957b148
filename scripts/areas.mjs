import { readdirSync } from 'node:fs'

const plain = (name) => name.toLowerCase().replaceAll('-', '')

/** By a folder's name or a part of a file's name ("sign-in" and "signIn" are the same), or by the beginning of a path. */
const belongs = (file, area) =>
  area.includes('/') ? file.startsWith(area) : file.split(/[/.]/).slice(0, -1).map(plain).includes(plain(area))

export const codeFiles = () =>
  ['src', 'sandbox', 'e2e', 'scripts']
    .flatMap((folder) => readdirSync(folder, { recursive: true }).map((file) => `${folder}/${file}`))
    .filter((file) => /\.(ts|vue|mjs|css|html|json)$/.test(file))

export function filesOf(area) {
  const files = codeFiles().filter((file) => belongs(file, area))
  if (files.length) return files
  console.error(`Nothing belongs to "${area}". Name a folder, such as refunds or lists, or a path.`)
  process.exit(1)
}
