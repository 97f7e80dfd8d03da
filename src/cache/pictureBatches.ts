/** A picture's id, and when its coupon or perk was last changed. */
export interface PictureVersion {
  readonly id: number
  readonly version: string
}

/** Decides when a sync fetches its pictures. The runner puts them off until the rows of all units are in. */
export type SchedulePictures = (key: string, job: () => Promise<unknown>) => Promise<unknown>
export const picturesAtOnce: SchedulePictures = (_, job) => job()

/** The versions fetched since the app started, by kind and id. */
const fetched = new Map<string, string>()

/** Leaves out the changed pictures that are fetched already, so a run goes on where a broken one stopped. */
export const notYetFetched = (kind: string, changed: readonly PictureVersion[]) =>
  changed.filter(({ id, version }) => fetched.get(`${kind} ${id}`) !== version)

/** Fetches pictures in batches, so a broken connection loses one batch at most. Stops and returns false when a batch fails. */
export async function fetchInBatches(
  kind: string,
  wanted: readonly PictureVersion[],
  size: number,
  fetchAndStore: (ids: number[]) => Promise<boolean>,
): Promise<boolean> {
  for (let at = 0; at < wanted.length; at += size) {
    const batch = wanted.slice(at, at + size)
    if (!(await fetchAndStore(batch.map(({ id }) => id)))) return false
    for (const { id, version } of batch) fetched.set(`${kind} ${id}`, version)
  }
  return true
}
