declare module 'des.js' {
  /** one block cipher run: `final` pads (PKCS#7) and returns all bytes */
  export const DES: { create(options: { type: 'encrypt'; key: Uint8Array }): { final(text: Uint8Array): number[] } }
}
