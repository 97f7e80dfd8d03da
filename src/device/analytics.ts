/** What the app has reported while developing; the console shows it as `device.reports`. */
export interface Report {
  readonly category?: string
  readonly action?: string
  readonly label?: string
  readonly screen?: string
}

export const reports: Report[] = []
let trackingId = ''

/** Reports leave the phone only through an analytics plug-in. Without one they are dropped, and nobody minds. */
function report(entry: Report): void {
  if (trackingId !== '') reports.push(entry)
  if (reports.length > 200) reports.shift()
}

export function startTracker(id: string): void {
  trackingId = id
}
export const reportEvent = (category: string, action: string, label: string) => report({ category, action, label })
export const reportScreen = (screen: string) => report({ screen })
