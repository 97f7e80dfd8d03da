/** What the app reports of its use. */
export interface Report {
  readonly category?: string
  readonly action?: string
  readonly label?: string
  readonly screen?: string
}

/**
 * Reports leave the phone only through an analytics plug-in, from the moment its tracker runs. There is none yet:
 * the last ones are kept here, where a developer can look at them.
 */
export const reports: Report[] = []
export const tracker = { id: '' }

function report(entry: Report): void {
  reports.push(entry)
  if (reports.length > 200) reports.shift()
}

export function startTracker(id: string): void {
  tracker.id = id
}
export const reportEvent = (category: string, action: string, label: string) => report({ category, action, label })
export const reportScreen = (screen: string) => report({ screen })
