import { services } from '#services'
import { succeeded } from './listeners'

/** Reads the phone's details once, before the first screen. The app starts even if that fails. */
export const loadDeviceInfo = () => succeeded(services.start())

/** False in a plain browser. */
export const isDevicePresent = () => services.isPresent()
/** Stays the same from one start of the app to the next. Empty if the phone does not give it. */
export const hardwareId = () => services.details().uuid
export const deviceDetails = () => services.details()
/** False on a tablet. */
export const isPhone = () => services.isPhone()
/** The app's package name, version and build number. All are empty if the phone does not give them. */
export const appInfo = () => services.app()
export const exitApp = () => succeeded(services.exit())

/** Calls the listener when a link from outside opens the app, also for the link that has started it. */
export const onLink = services.onLink
export const databaseKey = services.databaseKey
