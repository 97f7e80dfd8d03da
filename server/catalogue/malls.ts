import { STRUCT_RORUZE_CMS_MALL_BRANCHESRec } from '@/model/ZaREDA_VOZ_UZA'
import { cells } from './texts'

/** Code, name, street, city, province, latitude and longitude. The last two malls are far from the others. */
const facts = `
TAL | Orla Tala     | 12 Narra Avenue corner Lakan Street | Makati          | Metro Manila | 14.55260 | 121.02310
AMI | Orla Amihan   | 88 Kundiman Road                    | Makati          | Metro Manila | 14.56190 | 121.01720
SIN | Orla Sinag    | Sinag Circle, North Gate            | Taguig          | Metro Manila | 14.54120 | 121.03480
MAY | Orla Mayumi   | 5 Sampaguita Boulevard              | Mandaluyong     | Metro Manila | 14.57530 | 121.04150
HIR | Orla Hiraya   | 240 Hiraya Drive, Tower Side        | Pasig           | Metro Manila | 14.58910 | 121.05640
BAY | Orla Baybay   | Pier Road, Reclamation Quarter      | Pasay           | Metro Manila | 14.53210 | 120.98460
KAL | Orla Kalinaw  | 31 Old Mill Street                  | Taguig          | Metro Manila | 14.51480 | 121.05390
HIM | Orla Himig    | Orchestra Plaza, 7 Kudyapi Street   | Quezon City     | Metro Manila | 14.62840 | 121.03270
MAR | Orla Marilag  | Kilometre 42, Lakeside Highway      | Cabuyao         | Laguna       | 14.25370 | 121.13160
HAB | Orla Habagat  | 1 Highland Parkway                  | Tagaytay        | Cavite       | 14.11550 | 120.96210
`

export interface Mall {
  readonly id: number
  readonly code: string
  readonly name: string
  readonly street: string
  readonly city: string
  readonly province: string
  readonly latitude: string
  readonly longitude: string
}

export const malls: readonly Mall[] = cells(facts).map(
  ([code = '', name = '', street = '', city = '', province = '', latitude = '', longitude = ''], at) => ({
    id: at + 1,
    code,
    name,
    street,
    city,
    province,
    latitude,
    longitude,
  }),
)

/** The malls in a list of codes, or all of them for "all". */
export const mallsIn = (codes: string): readonly Mall[] => (codes === 'all' ? malls : malls.filter(({ code }) => codes.includes(code)))

export const mallRow = ({ id, code, name, street, city, province, latitude, longitude }: Mall, updated: string) =>
  STRUCT_RORUZE_CMS_MALL_BRANCHESRec({
    ID: id,
    BRANCH_CODE: code,
    NAME: name,
    LOCATION: street,
    CITY: city,
    PROVINCE: province,
    LATITUDE: latitude,
    LONGTITUDE: longitude,
    STATUS: true,
    DATE_ADDED: updated,
    DATE_UPDATED: updated,
  })

const EARTH = 6371
/** The radius of "near me", in kilometres. */
const NEAR = 15

/** The malls near a position, the nearest first, each with its distance in kilometres. */
export function mallsNear(latitude: number, longitude: number, radius = NEAR): { mall: Mall; distance: number }[] {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const distanceTo = (mall: Mall) => {
    const north = radians(Number(mall.latitude) - latitude)
    const east = radians(Number(mall.longitude) - longitude) * Math.cos(radians(latitude))
    return Math.round(Math.hypot(north, east) * EARTH * 100) / 100
  }
  return malls
    .map(mall => ({ mall, distance: distanceTo(mall) }))
    .filter(({ distance }) => distance <= radius)
    .sort((a, b) => a.distance - b.distance)
}
