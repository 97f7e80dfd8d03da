/** One analytics event or screen view. */
export interface Report {
  readonly category?: string
  readonly action?: string
  readonly label?: string
  readonly screen?: string
}

/** There is no analytics plug-in yet. The last reports are kept here for developers. */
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
