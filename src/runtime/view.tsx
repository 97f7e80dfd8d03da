import { observer } from 'mobx-react-lite'
import { createContext, type FunctionComponent, type ReactNode, useContext, useLayoutEffect, useState } from 'react'
import { type AnyPart, type Handling, Life, type PartClass } from './life'

/**
 * Views: one function from a screen or block to what it shows, without logic of its own.
 *
 * `export default view(CouponCard, card => <h2>{card.Coupon.TITLE}</h2>)` is the component that other views
 * use: `<CouponCard Coupon={c} OnTap={screen.OnTapCard} />`. What a host puts into a block's places comes as
 * the second argument: `view(Baseframe_Layout, (layout, slots: { children?: ReactNode }) => ...)`.
 */

type Given<C extends AnyPart> = Partial<ReturnType<C['inputs']>> & (C extends PartClass<infer _, infer E> ? Handling<E> : unknown)

type View<C extends AnyPart, S> = FunctionComponent<Given<C> & S> & { type: C; draw: (part: InstanceType<C>, slots: S) => ReactNode }

const Host = createContext<Life | undefined>(undefined)

type Draw = (part: never, slots: never) => ReactNode
const Content = observer(({ life, draw, slots }: { life: Life; draw: Draw; slots: object }) => draw(life.seen as never, slots as never))

/** Drawn once it is initialised; what it does then may change its host, so it never runs while the host is drawn. */
function Alive({ life, draw, slots }: { life: Life; draw: Draw; slots: object }) {
  const [initialised, setInitialised] = useState(false)
  useLayoutEffect(() => {
    life.initialise()
    setInitialised(true)
    return () => life.leave()
  }, [life])
  useLayoutEffect(() => {
    if (initialised) life.drawn()
  }, [life, initialised])
  if (!initialised) return null
  return (
    <Host value={life}>
      <Content life={life} draw={draw} slots={slots} />
    </Host>
  )
}

export const ScreenContent = ({ life, draw }: { life: Life; draw: Draw }) => <Alive life={life} draw={draw} slots={NONE} />

const NONE = {}

/** Equal enough that a block need not hear of it: the same value, or a record or list of the same ones. */
function unchanged(before: unknown, after: unknown): boolean {
  if (Object.is(before, after)) return true
  if (typeof before !== 'object' || typeof after !== 'object' || !before || !after) return false
  const keys = Object.keys(before)
  return (
    keys.length === Object.keys(after).length &&
    keys.every(key => Object.is((before as Record<string, unknown>)[key], (after as Record<string, unknown>)[key]))
  )
}

function BlockContent({ type, draw, props }: { type: AnyPart; draw: Draw; props: Record<string, unknown> }) {
  const host = useContext(Host) as Life
  const inputs: Record<string, unknown> = {}
  const handlers: Life['handlers'] = {}
  const slots: Record<string, unknown> = {}
  for (const [name, value] of Object.entries(props)) {
    if (value === undefined) continue
    if (name in type.inputs.fields) inputs[name] = value
    else if (name in type.events) handlers[name] = value as () => unknown
    else slots[name] = value
  }
  const [{ life, passed }] = useState(() => {
    const life = new Life(type, { ...type.inputs(), ...inputs }, host)
    // A block may raise an event as soon as it is initialised.
    life.handlers = handlers
    return { life, passed: { current: inputs } }
  })
  useLayoutEffect(() => {
    life.handlers = handlers
    const names = new Set([...Object.keys(inputs), ...Object.keys(passed.current)])
    const changed = [...names].filter(name => !unchanged(passed.current[name], inputs[name]))
    passed.current = inputs
    if (changed.length > 0) life.change(Object.fromEntries(changed.map(name => [name, inputs[name] ?? type.inputs()[name]])))
  })
  return <Alive life={life} draw={draw} slots={Object.keys(slots).length > 0 ? slots : NONE} />
}

export function view<C extends AnyPart, S = unknown>(type: C, draw: (part: InstanceType<C>, slots: S) => ReactNode): View<C, S> {
  const component = (props: object) => <BlockContent type={type} draw={draw as Draw} props={props as Record<string, unknown>} />
  return Object.assign(component, { type, draw, displayName: type.part }) as unknown as View<C, S>
}
