import { readdirSync } from 'node:fs'
import { join } from 'node:path'

/** Every file in features/ and its folders declares its handlers, tables and seeds as it loads. */
const folder = join(import.meta.dirname, 'features')
const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
for (const file of files.sort()) if (/(?<!\.test)\.ts$/.test(file)) await import(join(folder, file))
