/** Set while building: true in a build for phones (`npm run phone`), false in the one for browsers. */
declare const PHONE_BUILD: boolean
