import {
  getCurrentInstance,
  inject,
  onUnmounted,
  provide,
  toValue,
  type ComponentInternalInstance,
  type InjectionKey,
  type MaybeRefOrGetter,
} from 'vue'

type Values = Record<string, unknown>

/** Says how a value must be, and what the user reads when it is not. What may be left empty has no pattern to keep. */
interface Demand {
  required?: boolean
  pattern?: RegExp
  format?: 'email'
  errorMessage: string
}
/** Calls back with a message when the value will not do. */
interface Judgement {
  validateFunction: (rule: Rule, value: string, model: Values, callback: (message?: string) => void) => void
}
export type Rule = Demand | Judgement
export type Rules = Record<string, Rule[]>

interface Row {
  name?: string
  rules?: Rule[]
}
const rowsKey: InjectionKey<Map<ComponentInternalInstance, () => Row>> = Symbol('rows of the form')

/**
 * The rows below the calling component are its form. `check` gives the first problem of the rows on screen, from top
 * to bottom, in words: `useSubmit(send, { check })` shows it and sends nothing.
 */
export function useForm(model: MaybeRefOrGetter<object>, rules: MaybeRefOrGetter<Rules> = {}) {
  const rows = new Map<ComponentInternalInstance, () => Row>()
  provide(rowsKey, rows)

  function check(): string | undefined {
    const values = toValue(model) as Values
    const table = toValue(rules)
    for (const [, row] of [...rows].sort(([a], [b]) => (isBefore(a, b) ? -1 : 1))) {
      const { name = '', rules: own = [] } = row()
      for (const rule of [...(table[name] ?? []), ...own]) {
        const found = problem(rule, values[name], values)
        if (found) return found
      }
    }
  }
  return { check }
}

/** Makes the calling component a row of the form around it. */
export function useFormRow(row: () => Row) {
  const rows = inject(rowsKey, undefined)
  const self = getCurrentInstance()!
  rows?.set(self, row)
  onUnmounted(() => rows?.delete(self))
}

const isBefore = (a: ComponentInternalInstance, b: ComponentInternalInstance) =>
  !!((a.vnode.el as Node).compareDocumentPosition(b.vnode.el as Node) & Node.DOCUMENT_POSITION_FOLLOWING)

const emailPattern = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

function problem(rule: Rule, value: unknown, values: Values): string | undefined {
  const text = String(value ?? '')
  if ('validateFunction' in rule) {
    let message: string | undefined
    rule.validateFunction(rule, text, values, (found) => (message ||= found))
    return message
  }
  const pattern = rule.pattern ?? (rule.format && emailPattern)
  const fails = text ? pattern && text.search(pattern) < 0 : rule.required
  return fails ? rule.errorMessage : undefined
}

/** The text of the first check that is bad. */
export const firstProblem = (checks: [bad: unknown, text: string][]) => checks.find(([bad]) => bad)?.[1]
