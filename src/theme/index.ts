export const appTheme = {
  appName: 'Tamsor付',
  appNameEn: 'tamsorly',
  primaryColor: '#FF7922',
  primaryDisabledColor: '#FFC9A7',
  primaryActiveColor: '#CA5305',
  secondaryColor: '#FEF4ED',
  secondaryActiveColor: '#FFD3B6',
  tagBackgroundColor: '#FEF4ED',
  themeMode: 'light',
} as const

/** the lighter app shell: a tab bar without its centre item, and no way to unbind a merchant */
export const liteVariant: boolean = false

/** what the backend calls this app */
export const platFormCode = '10'
