import type { LocalImagesRec } from '@/model/local'
import { select, sql } from '@/store/sql'
import { LocalImages } from '@/store/tables'

/** The stored pictures of one category: "onboarding", "home" or "logo". The server's letter case does not matter. */
export async function imagesOf(category: string, limit = 50): Promise<LocalImagesRec[]> {
  const found = await select({ LocalImages }, sql`FROM ${LocalImages} WHERE LOWER(${LocalImages.Category}) = ${category}`, limit)
  return found.map(({ LocalImages }) => LocalImages)
}
