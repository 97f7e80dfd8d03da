import { configure, makeObservable, observable, observableRef } from 'mobx'

/**
 * Live values: a view that reads one is drawn again when it is set. They hold immutable values, so a
 * reference is all there is to watch, and anybody may set them.
 */
configure({ enforceActions: 'never' })

/** State outside of screens: `const state = live({ busy: 0 })`. */
export const live = <T extends object>(state: T): T => observable(state, undefined, { deep: false })

/** Makes all fields that an object has by now live. */
export function makeLive(object: object): void {
  makeObservable(object, Object.fromEntries(Object.keys(object).map(name => [name, observableRef])))
}
