import { observer } from 'mobx-react-lite'
import type { FunctionComponent, ReactNode } from 'react'
import { createContext, useContext, useLayoutEffect, useMemo, useRef, useState } from 'react'
import type { AnyPart, EventHandlers } from './instance'
import { PartInstance } from './instance'
import type { Part } from './part'
import type { Call } from './server'

/**
 * A view is a function from a screen or block to what it shows. It holds no logic.
 *
 * `export default view(CouponCard, card => <h2>{card.Coupon.TITLE}</h2>)` is a component for other views:
 * `<CouponCard Coupon={c} OnTap={screen.OnTapCard} />`. Props that are neither inputs nor events are slots. They come
 * as the second argument: `view(Baseframe_Layout, (layout, slots: { children?: ReactNode }) => ...)`.
 */

type Props<C extends AnyPart> = Partial<ReturnType<C['inputs']>> & EventHandlers<C['events']>

type View<C extends AnyPart, S> = FunctionComponent<Props<C> & S> & { type: C; draw: (part: InstanceType<C>, slots: S) => ReactNode }

export type Draw = (part: never, slots: never) => ReactNode

const Host = createContext<PartInstance | undefined>(undefined)
const NO_SLOTS = {}

interface PartProps {
  instance: PartInstance
  draw: Draw
  slots?: object
  /** Drawn after the view. Blocks in it get this instance as their host. */
  children?: ReactNode
}

const Content = observer(({ instance, draw, slots = NO_SLOTS }: PartProps) => draw(instance.forView as never, slots as never))

/** Initialises a part, then draws it. `OnInitialize` may change the host, so it must not run while the host is being drawn. */
export function PartView({ instance, draw, slots, children }: PartProps) {
  const [initialised, setInitialised] = useState(false)
  useLayoutEffect(() => {
    instance.initialise()
    setInitialised(true)
    return () => instance.destroy()
  }, [instance])
  useLayoutEffect(() => {
    if (initialised) instance.markDrawn()
  }, [instance, initialised])
  if (!initialised) return null
  return (
    <Host value={instance}>
      <Content instance={instance} draw={draw} slots={slots} />
      {children}
    </Host>
  )
}

function shallowEqual(before: unknown, after: unknown): boolean {
  if (Object.is(before, after)) return true
  if (typeof before !== 'object' || typeof after !== 'object' || !before || !after || ArrayBuffer.isView(before)) return false
  const keys = Object.keys(before)
  return keys.length === Object.keys(after).length && keys.every(key => Object.is(Reflect.get(before, key), Reflect.get(after, key)))
}

function BlockView({ type, draw, props }: { type: AnyPart; draw: Draw; props: Record<string, unknown> }) {
  const host = useContext(Host) as PartInstance
  const inputs: Record<string, unknown> = {}
  const handlers: PartInstance['handlers'] = {}
  const slots: Record<string, unknown> = {}
  for (const [name, value] of Object.entries(props)) {
    if (value === undefined) continue
    if (name in type.inputs.fields) inputs[name] = value
    else if (name in type.events) handlers[name] = value as () => unknown
    else slots[name] = value
  }
  const lastInputs = useRef(inputs)
  const [instance] = useState(() => {
    const created = new PartInstance(type, { ...type.inputs(), ...inputs }, host)
    // A block may raise an event in `OnInitialize` already.
    created.handlers = handlers
    return created
  })
  useLayoutEffect(() => {
    instance.handlers = handlers
    const names = new Set([...Object.keys(inputs), ...Object.keys(lastInputs.current)])
    const changed = [...names].filter(name => !shallowEqual(lastInputs.current[name], inputs[name]))
    lastInputs.current = inputs
    if (changed.length > 0) instance.changeInputs(Object.fromEntries(changed.map(name => [name, inputs[name] ?? type.inputs()[name]])))
  })
  return <PartView instance={instance} draw={draw} slots={Object.keys(slots).length > 0 ? slots : NO_SLOTS} />
}

export function view<C extends AnyPart, S = unknown>(type: C, draw: (part: InstanceType<C>, slots: S) => ReactNode): View<C, S> {
  const component = (props: object) => <BlockView type={type} draw={draw as Draw} props={props as Record<string, unknown>} />
  return Object.assign(component, { type, draw, displayName: type.part }) as unknown as View<C, S>
}

/** For a control that calls the server itself. The call is posted under the path of the screen, whatever layout it is in. */
export function useCall(): Call {
  const { part } = (useContext(Host) as PartInstance).screen
  return useMemo(() => (part as Part).call, [part])
}

/** Binds a control to a field of a screen or block: `<TextField label="Name" {...bind(screen, 'CardName')} />`. */
export const bind = <P extends object, K extends keyof P>(part: P, field: K) => ({
  value: part[field],
  onChange: (value: P[K]) => {
    part[field] = value
  },
})
