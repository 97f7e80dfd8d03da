import { useEffect, useState } from 'react'

/** The kind of a picture, by its first bytes: the tables keep pictures as the server sends them. */
function typeOf([first, second]: Uint8Array): string {
  if (first === 0x3c) return 'image/svg+xml'
  if (first === 0x89) return 'image/png'
  if (first === 0xff) return 'image/jpeg'
  if (first === 0x52) return 'image/webp'
  return first === 0x47 && second === 0x49 ? 'image/gif' : ''
}

const NONE = new Uint8Array()

/** A picture from a table. Without bytes its place stays, tinted, so that nothing jumps when they come. */
export function Picture({ bytes = NONE, alt = '', className = '' }: { bytes?: Uint8Array | undefined; alt?: string; className?: string }) {
  const [address, setAddress] = useState('')
  useEffect(() => {
    if (bytes.length === 0) return setAddress('')
    const made = URL.createObjectURL(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: typeOf(bytes) }))
    setAddress(made)
    return () => URL.revokeObjectURL(made)
  }, [bytes])
  return <span className={`picture ${className}`}>{address && <img src={address} alt={alt} decoding="async" draggable={false} />}</span>
}
