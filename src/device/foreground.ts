import { services } from '#services'

/** Calls the listener each time the app comes back to the foreground. */
export const onResume = services.onResume
