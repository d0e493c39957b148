import type { InjectionKey } from 'vue'
import type { Read } from '@/kit/reading'

/** All cards show one read: they fail together, and a tap on any of them repeats it. */
export const reportRead: InjectionKey<Read<unknown>> = Symbol()
