type View = abstract new (...args: never) => { $props: object }
type PropsOf<V extends View> = InstanceType<V>['$props']

/** For the compiler: properties that a component does not know go on to the one that it is made of. */
export const passesOn = <V extends View, Base extends View>(view: V, _base: Base) =>
  view as unknown as new () => InstanceType<V> & { $props: Partial<Omit<PropsOf<Base>, keyof PropsOf<V>>> }
