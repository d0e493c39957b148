/// <reference types="vite/client" />

/** The settings of an environment; `.env.mock` has those of the sandbox. */
interface ImportMetaEnv {
  readonly [name: `VITE_${string}`]: string | undefined
}
