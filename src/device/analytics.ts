import { services } from '#services'
import { succeeded } from './listeners'

export const startTracker = (id: string) => succeeded(services.startTracker(id))
export const reportEvent = (category: string, action: string, label: string) => void succeeded(services.report({ category, action, label }))
export const reportScreen = (screen: string) => void succeeded(services.report({ screen }))
