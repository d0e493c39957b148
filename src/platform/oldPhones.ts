/** What the oldest browsers that the app runs in lack of what it calls: Chromium 92, see docs/release.md. Loaded first. */
declare global {
  interface Array<T> {
    findLast(fits: (item: T, i: number) => unknown): T | undefined
  }
}

function supply(owner: object, name: string, value: unknown) {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

supply(Object, 'hasOwn', (owner: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(owner, key))

supply(Array.prototype, 'findLast', function (this: unknown[], fits: (item: unknown, i: number) => unknown) {
  for (let i = this.length - 1; i >= 0; i--) if (fits(this[i], i)) return this[i]
})

supply(window, 'reportError', (fault: unknown) => {
  setTimeout(() => {
    throw fault
  })
})

// as a property that is set, "false" never stands in the page; base.css keeps the fingers off
if (!('inert' in HTMLElement.prototype)) {
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: boolean) {
      this.toggleAttribute('inert', isInert)
    },
    configurable: true,
  })
}

export {}
