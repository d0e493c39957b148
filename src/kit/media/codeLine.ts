/** One line of a bar or QR code, "1" being dark, as a part of an SVG path. */
export const codeLine = (line: string, y = 0) =>
  [...line.matchAll(/1+/g)].map(({ index, 0: dark }) => `M${index} ${y}h${dark.length}v1h-${dark.length}z`).join('')
