/** The addresses of all pictures that exist. Several names may stand for one picture. */
export { default as iconUpdate } from './pictures/iconUpdate.svg'
export { default as picEmptyData } from './pictures/picEmptyData.svg'
export { default as picEmptySearch } from './pictures/picEmptySearch.svg'
export { default as picLoadFailed } from './pictures/picLoadFailed.svg'
export { default as picSplash } from './pictures/picSplash.svg'
