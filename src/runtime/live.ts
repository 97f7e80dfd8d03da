import { configure, intercept, makeObservable, observable, observableRef } from 'mobx'

/** A live value redraws the views that read it when it is set. Only the reference is watched, so values must be immutable. */
configure({ enforceActions: 'never' })

/** Live state outside of screens: `const state = live({ busy: 0 })`. */
export const live = <T extends object>(state: T): T => observable(state, undefined, { deep: false })

// Changing a list or record in place would not redraw. Frozen, it throws at once instead.
function freeze<T>(value: T): T {
  const isData = Array.isArray(value) || (typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype)
  return isData ? Object.freeze(value) : value
}

/** Makes all fields live that the object has now. */
export function makeLive(object: object): void {
  Object.values(object).forEach(freeze)
  makeObservable(object, Object.fromEntries(Object.keys(object).map(name => [name, observableRef])))
  intercept(object, change => {
    if ('newValue' in change) freeze(change.newValue)
    return change
  })
}
