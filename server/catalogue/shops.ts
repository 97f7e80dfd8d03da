import type { PictureCategory } from '@server/pictures'
import { type Mall, malls, mallsIn } from './malls'
import { cells } from './texts'

/** The categories of the coupon filter and of a member's promo preferences. */
export const categories: readonly { id: number; name: string; picture: PictureCategory }[] = [
  { id: 5, name: 'Fashion and accessories', picture: 'fashion' },
  { id: 9, name: 'Food and dining', picture: 'food' },
  { id: 2, name: 'Beauty and personal care', picture: 'beauty' },
  { id: 14, name: 'Home and living', picture: 'home' },
  { id: 7, name: 'Kids and toys', picture: 'kids' },
  { id: 11, name: 'Sports and outdoors', picture: 'sports' },
  { id: 3, name: 'Gadgets and electronics', picture: 'electronics' },
  { id: 16, name: 'Travel and leisure', picture: 'travel' },
  { id: 8, name: 'Entertainment', picture: 'entertainment' },
  { id: 12, name: 'Health and wellness', picture: 'health' },
]

/** The categories as the app receives them. */
export const promoCategories = categories.map(({ id, name }) => ({ CATEGORY_ID: id, DESCRIPTION: name }))

/** Name, category, and the malls that the shop is in or near. The first four letters are unique, for the merchant codes. */
const facts = `
Orla Department Store | fashion       | all
Orla Market           | food          | all
Orla Home             | home          | TAL MAY HIR HIM MAR
Orla Beauty           | beauty        | TAL AMI SIN HIR BAY HIM
Orla Kids             | kids          | AMI MAY HIR KAL HIM MAR
Orla Sports           | sports        | TAL SIN HIR BAY HIM HAB
Orla Tech             | electronics   | TAL AMI HIR KAL HIM
Orla Pharmacy         | health        | all
Kapeng Umaga          | food          | TAL AMI SIN HIR HIM
Tinapay Lane          | food          | TAL MAY BAY MAR
Sabaw Sundays         | food          | AMI SIN KAL HIM
Nonna Pilar           | food          | TAL HIR MAR
Halo Hello            | food          | AMI MAY BAY HIM
Ihaw Yard             | food          | SIN BAY KAL HAB
Lino and Lark         | fashion       | TAL AMI HIR
Hakbang Shoes         | fashion       | SIN MAY KAL
Bayong Bags           | fashion       | TAL HIR
Perlas Nail Bar       | beauty        | TAL AMI MAY BAY
Buhok Studio          | beauty        | SIN HIR HIM
Marikit Skin Clinic   | beauty        | TAL HIR
Silya Living          | home          | MAY HIR MAR
Paso Garden           | home          | SIN KAL HAB
Munti Toys            | kids          | AMI MAY HIM
Laro Planet           | kids          | HIR BAY MAR
Tatag Gym             | sports        | TAL SIN HIR
Takbo Lab             | sports        | AMI BAY HIM
Signal Nine           | electronics   | TAL AMI SIN MAY HIM
Kable Corner          | electronics   | SIN KAL BAY
Byte Street           | electronics   | AMI HIR HIM
Tunog Audio           | electronics   | TAL HIR
Layag Island Tours    | travel        | BAY TAL
Casa Alon Resort      | travel        | MAR HAB BAY
Sine Orla             | entertainment | TAL AMI HIR BAY HIM MAR
Himig Hall            | entertainment | HIM MAY
Pixel Pier            | entertainment | BAY SIN HIR
Lunas Clinic          | health        | TAL MAY KAL
Hilot Haven           | health        | AMI HIR HAB
Berde Apothecary      | health        | TAL SIN HIM
`

export interface Shop {
  readonly id: number
  readonly name: string
  readonly picture: PictureCategory
  readonly malls: readonly Mall[]
}

const shops = new Map(
  cells(facts).map(([name = '', picture, malls = ''], at): [string, Shop] => [
    name,
    { id: 201 + at, name, picture: picture as PictureCategory, malls: mallsIn(malls) },
  ]),
)

export function shopNamed(name: string): Shop {
  const shop = shops.get(name)
  if (!shop) throw new Error(`The sample data has no shop "${name}".`)
  return shop
}

/** The code with which a shop confirms a perk, such as KAPE-TAL for Kapeng Umaga in Orla Tala. */
export const merchantCode = (shop: Shop, mall: Mall) => `${shop.name.slice(0, 4).toUpperCase()}-${mall.code}`

export const placesOf = ({ malls: its }: Shop) => (its.length === malls.length ? 'All Orla malls' : its.map(({ name }) => name).join(', '))
