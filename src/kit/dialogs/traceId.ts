/** The backend's messages end in "-" and a trace id, which is shown small, on a line of its own. */
export function splitTraceId(text: string): [message: string, traceId: string] {
  const [, message, traceId] = /^(.+)-([a-z\d]{9,})$/is.exec(text) ?? []
  return message && traceId ? [message, traceId] : [text, '']
}
