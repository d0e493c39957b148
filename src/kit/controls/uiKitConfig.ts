/** What the kit needs of the app above it, which sets it at its start. */
export const uiKitConfig = {
  /** rejects when the user may not use the feature behind a button */
  accessButtonClick: async (_menuKey: string): Promise<unknown> => undefined,
}
