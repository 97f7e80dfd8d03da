/** A picture, and when what it belongs to was changed last. */
export interface PictureVersion {
  readonly id: number
  readonly version: string
}

/** Versions that have come since the app started, by kind and id. */
const arrived = new Map<string, string>()

/**
 * Of pictures that may have changed, those that have not come since. Where a connection breaks again and again,
 * each run then goes on where the last one stopped.
 */
export const stillOld = (kind: string, changed: readonly PictureVersion[]) =>
  changed.filter(({ id, version }) => arrived.get(`${kind} ${id}`) !== version)

/**
 * Fetches and stores pictures in portions: a connection that breaks costs no more than one of them. Says whether
 * all are stored; the first `false` ends it.
 */
export async function inPortions(
  kind: string,
  wanted: readonly PictureVersion[],
  size: number,
  bring: (ids: number[]) => Promise<boolean>,
): Promise<boolean> {
  for (let at = 0; at < wanted.length; at += size) {
    const portion = wanted.slice(at, at + size)
    if (!(await bring(portion.map(({ id }) => id)))) return false
    for (const { id, version } of portion) arrived.set(`${kind} ${id}`, version)
  }
  return true
}
