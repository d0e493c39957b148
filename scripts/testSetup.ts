// each test file has a context of its own, whose bytes would differ in kind from those that Node makes
globalThis.Uint8Array = new TextEncoder().encode().constructor as Uint8ArrayConstructor
