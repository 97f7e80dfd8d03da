import { couponBanner, couponPicture, perkPicture, storePicture } from '@server/pictures'
import type { Shop } from './shops'

/** Draws a picture when it is first needed, and caches it. */
function once<T extends object>(draw: (of: T) => Uint8Array): (of: T) => Uint8Array {
  const drawn = new WeakMap<T, Uint8Array>()
  return of => {
    const picture = drawn.get(of) ?? draw(of)
    drawn.set(of, picture)
    return picture
  }
}

export const mainImage = once(couponPicture)
export const bannerImage = once(couponBanner)
export const perkImage = once(perkPicture)
export const storeImage = once(({ id, name }: Shop) => storePicture({ seed: id, name }))
