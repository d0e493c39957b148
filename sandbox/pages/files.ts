/*
 * Answers a stored file by its path, or 404, and passes file and recognition calls to `carryOut`.
 * Those get their parameters from JSON or a form, and their session from the file token in the
 * headers.
 */
import { refuse } from '../answers.ts'
import { carryOut } from '../backend.ts'
import type { Asked, Door } from '../door.ts'
import { findToken } from '../sessions.ts'
import { now, world } from '../world.ts'

async function paramsOf({ headers, body }: Asked) {
  const type = headers['content-type'] ?? ''
  if (type.startsWith('application/json')) return JSON.parse(body.toString())
  // `Response` does the form parsing; it needs the request's own content type, because a multipart
  // boundary stands in it.
  return Object.fromEntries(await new Response(new Uint8Array(body), { headers: { 'content-type': type } }).formData())
}

/** The file service: uploads and text recognition, with a token of its own; any other address is a stored file. */
export const files: Door = async (asked) => {
  const { path, headers } = asked
  if (!/^\/(file|ocr)\//.test(path)) {
    // Stored paths have no leading slash.
    const file = world.db.files.find((f) => f.path === path.slice(1))
    return file ? { type: file.type, body: file.bytes } : { status: 404 }
  }
  const answer = await carryOut(asked, {
    params: await paramsOf(asked),
    device: '',
    session: findToken(world.db, 'file', headers.accesstoken, now())?.session,
    denied: refuse('210101', 'token无效'),
  })
  return { type: 'application/json', body: JSON.stringify(answer) }
}
