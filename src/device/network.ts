import { services } from '#services'

/** Whether the phone has any network. It may still not reach the server. */
export const isOnline = services.isOnline
export const onNetworkChange = services.onNetworkChange
/** Sends a server call with the session's cookie. */
export const post = services.post
