import { type ComponentProps, useContext, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { whenIdle } from '@/runtime/timers'
import { classes } from '@/ui/kit/classes'
import { IsNeighbour } from '@/ui/kit/neighbour'
import styles from './Picture.module.css'

/** Detects the media type from the first bytes, because the tables do not store it. */
function typeOf([first, second]: Uint8Array): string {
  if (first === 0x3c) return 'image/svg+xml'
  if (first === 0x89) return 'image/png'
  if (first === 0xff) return 'image/jpeg'
  if (first === 0x52) return 'image/webp'
  return first === 0x47 && second === 0x49 ? 'image/gif' : ''
}

const NONE = new Uint8Array()

const sameBytes = (one: Uint8Array, other: Uint8Array) =>
  one === other || (one.length === other.length && one.every((byte, at) => byte === other[at]))

let lastTurn = Promise.resolve()

/**
 * Runs the actions one after the other, each in an idle moment. The browser's main process has to answer for each
 * picture, and several at once would stop the page in the middle of a swipe.
 */
function whenItsTurn(action: () => void): () => void {
  let isStopped = false
  lastTurn = lastTurn.then(() => new Promise<void>(resolve => whenIdle(resolve, 100))).then(() => (isStopped ? undefined : action()))
  return () => {
    isStopped = true
  }
}

interface Props extends Pick<ComponentProps<'span'>, 'className' | 'style' | 'onClick'> {
  bytes?: Uint8Array
  alt?: string
}

/** A picture from a table. Without bytes it is a tinted box of the same size, so nothing moves when they arrive. */
export function Picture({ bytes: given = NONE, alt = '', className, ...rest }: Props) {
  // Reading a table again gives a new array. The picture must not be decoded again for that.
  const last = useRef(given)
  const bytes = useMemo(() => (sameBytes(last.current, given) ? last.current : given), [given])
  last.current = bytes
  const [address, setAddress] = useState('')
  const canWait = useContext(IsNeighbour)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a picture that is drawn stays when its card comes into view
  useLayoutEffect(() => {
    if (bytes.length === 0) return setAddress('')
    let made = ''
    const draw = () => {
      made = URL.createObjectURL(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: typeOf(bytes) }))
      setAddress(made)
    }
    const stop = canWait ? whenItsTurn(draw) : draw()
    return () => {
      stop?.()
      URL.revokeObjectURL(made)
    }
  }, [bytes])
  return (
    <span className={classes(styles.picture, className)} {...rest}>
      {address && <img src={address} alt={alt} decoding="async" draggable={false} />}
    </span>
  )
}
