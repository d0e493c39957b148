const files = import.meta.glob<string>('./pictures/*.svg', { eager: true, import: 'default' })

/** All pictures by name, for a name that is chosen at run time. A page that knows its picture imports the file. */
export const assetTable: Record<string, string | undefined> = Object.fromEntries(
  Object.entries(files).map(([file, address]) => [file.replace(/^.*\/|\.svg$/g, ''), address]),
)
