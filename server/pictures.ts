export { homePicture } from './pictures/home'
export { logoPicture, storePicture } from './pictures/marks'
export { onboardingPicture } from './pictures/onboarding'
export { couponBanner, couponPicture, type Offer, type PictureCategory, perkPicture } from './pictures/scenes'
