/** Set while building: true in a build for phones (TAVO_PHONE=true), false in the one for browsers. */
declare const PHONE_BUILD: boolean
