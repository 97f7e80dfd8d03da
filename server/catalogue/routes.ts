import type { World } from '@server/world'
import { Hono } from 'hono'
import { Catalogue } from './catalogue'

interface CatalogueChange {
  withdraw?: number[]
  touch?: number[]
  coupons?: number
  perks?: number
}

/**
 * For testers, to see what phones make of a change. `POST /local/catalogue` takes any of
 *
 * - `{ "withdraw": [10003, 500001] }`: takes these coupons and perks off the catalogue
 * - `{ "touch": [10003] }`: notes a change of them; withdrawn ones are back
 * - `{ "coupons": 10000, "perks": 500 }`: another catalogue, with so many
 *
 * and answers how many are on offer then.
 */
export function catalogueRoutes(world: () => World): Hono {
  const app = new Hono()
  app.post('/', async context => {
    const { withdraw = [], touch = [], ...sizes } = await context.req.json<CatalogueChange>()
    if (sizes.coupons || sizes.perks) world().catalogue = new Catalogue(world(), sizes)
    const { coupons, perks } = world().catalogue
    for (const shelf of [coupons, perks]) {
      for (const id of withdraw) shelf.change(id, true)
      for (const id of touch) shelf.change(id, false)
    }
    return context.json({ coupons: coupons.onOffer().length, perks: perks.onOffer().length })
  })
  return app
}
