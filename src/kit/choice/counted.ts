/** The words of a button over several ticks: a search hides ticks and keeps them, so it then tells how many there are. */
export function counted(text: string, chosen: readonly string[], listed: readonly string[]) {
  const shown = new Set(listed)
  return chosen.every((id) => shown.has(id)) ? text : `${text}(${chosen.length})`
}
