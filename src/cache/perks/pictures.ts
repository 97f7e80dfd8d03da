import type { PictureVersion } from '@/cache/pictureBatches'
import { NULL_DATE_TIME } from '@/model/fields'
import { GET_PERKS_IMAGES } from '@/model/operations/catalogue'
import { errorMessage, handled } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { pullRows } from '@/runtime/server'
import type { Pulled } from '@/store/pull'
import { computed, type Sql, select, sql, transaction } from '@/store/sql'
import { LocalPerks, LocalPerksImages } from '@/store/tables'
import type { PulledPerks } from './catalogue'

type PulledPictures = Pulled<typeof LocalPerksImages.row.fields>

// ---- Which pictures to ask for

const stored = sql`SELECT ${LocalPerksImages.PERKS_IMAGE_ID} FROM ${LocalPerksImages}`

function versions(perks: PulledPerks | typeof LocalPerks, which: Sql): Promise<PictureVersion[]> {
  const { PERKS_IMAGE_ID, DATE_UPDATED } = perks
  const version = computed(DATE_UPDATED.field, sql`MAX(${DATE_UPDATED})`)
  return select({ id: PERKS_IMAGE_ID, version }, sql`FROM ${perks} WHERE ${which} GROUP BY ${PERKS_IMAGE_ID}`)
}

/** The stored pictures of changed perks. They may have changed too. */
export const changedImages = (perks: PulledPerks, since = NULL_DATE_TIME) =>
  versions(perks, sql`${perks.DATE_UPDATED} >= ${since} AND ${perks.PERKS_IMAGE_ID} IN (${stored})`)

/** The pictures that the phone lacks, for the perks that match `which`. */
export const missingImages = (which = sql`1`) =>
  versions(LocalPerks, sql`${which} AND ${LocalPerks.PERKS_IMAGE_ID} > 0 AND ${LocalPerks.PERKS_IMAGE_ID} NOT IN (${stored})`)

export const Func_GetPerksImageIdString = (imageIds: readonly number[]) => imageIds.join(',')

// ---- Fetching and storing. A failure is shown, and the caller goes on

export const Func_GetServerPerkImg = (PerkImageIds: string): Promise<PulledPictures | undefined> =>
  handled(
    'Perks.Func_GetServerPerkImg',
    () => pullRows(GET_PERKS_IMAGES, { PerkImageIds }, LocalPerksImages, { from: { PERKS_IMAGE_ID: 'PERK_IMAGE_ID' } }),
    error => {
      showFeedback('error', errorMessage(error))
      return undefined
    },
  )

export const Insert_LocalPerkImg = (PerksImages: PulledPictures): Promise<boolean> =>
  handled(
    'Perks.Insert_LocalPerkImg',
    async () => {
      // A perk may have been removed while its picture was being fetched.
      const wanted = sql`SELECT ${LocalPerks.PERKS_IMAGE_ID} FROM ${LocalPerks}`
      await transaction(sql`DELETE FROM ${PerksImages} WHERE ${PerksImages.PERKS_IMAGE_ID} NOT IN (${wanted})`, PerksImages.store())
      return true
    },
    error => {
      showFeedback('error', errorMessage(error))
      return false
    },
  )
