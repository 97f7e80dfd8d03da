import { useLayoutEffect, useRef, useState } from 'react'
import { inBackground } from '@/runtime/errors'
import { onStored } from '@/store/database'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages } from '@/store/tables'
import { classes } from '@/ui/kit/classes'
import { useNearView } from '@/ui/kit/nearView'
import { Picture } from '@/ui/shell/content/Picture'
import styles from './CouponPicture.module.css'

const main = async (id: number) => (await LocalCouponImages.Get(id))?.IMAGE_BINARY

/** `read` gives `undefined` for a picture that the sync has not fetched yet. */
const KINDS = {
  main: { tables: [LocalCouponImages], read: main },
  logo: { tables: [LocalCouponStoreImages], read: async (id: number) => (await LocalCouponStoreImages.Get(id))?.STORE_IMG_BINARY },
  banner: {
    tables: [LocalCouponBanners, LocalCouponImages],
    async read(id: number) {
      const banner = (await LocalCouponBanners.Get(id))?.BANNER_BINARY
      return banner?.length ? banner : main(id)
    },
  },
}

type Kind = keyof typeof KINDS

/** Reads a picture now, or as soon as the sync has stored it. Returns its stop. */
function watchPicture(kind: Kind, id: number, onRead: (bytes: Uint8Array) => void): () => void {
  let isWaiting = true
  const read = () =>
    inBackground('CouponPicture', async () => {
      const bytes = await KINDS[kind].read(id)
      if (!bytes || !isWaiting) return
      stop()
      onRead(bytes)
    })
  const stops = KINDS[kind].tables.map(table => onStored(table, read))
  function stop() {
    isWaiting = false
    for (const stopListening of stops) stopListening()
  }
  read()
  return stop
}

interface Props {
  id: number
  /** A coupon without a banner shows its main picture instead. */
  kind: Kind
  /** It is in view from the start, so it is read at once. */
  eager?: boolean
  className?: string
}

/** A coupon's picture from the phone. Its bytes are held only while it is near the view. */
export function CouponPicture({ id, kind, eager = true, className }: Props) {
  const box = useRef<HTMLSpanElement>(null)
  const isNear = useNearView(box, eager)
  const [bytes, setBytes] = useState<Uint8Array>()
  useLayoutEffect(() => {
    setBytes(undefined)
    if (isNear) return watchPicture(kind, id, setBytes)
  }, [kind, id, isNear])
  return (
    <span ref={box} className={classes(styles.box, className)}>
      {isNear && <Picture bytes={bytes} />}
    </span>
  )
}
