import { homePicture, logoPicture, onboardingPicture } from '@server/pictures'
import { ImageRec } from '@/model/content'

const onboarding = [
  ['Your card, always with you', 'Show your TAVO card at any Orla till and collect points with every purchase.'],
  ['Coupons and offers', 'Savings in the malls and beyond, picked for you and ready offline.'],
  ['Perks on the house', 'Coffee, cinema or a spa day: our partners treat TAVO members.'],
  ['Collect and enjoy', 'Stamp by stamp and point by point to your next reward.'],
] as const

let images: readonly ImageRec[] | undefined

/** Drawn when first asked for. */
export const sampleImages = () => {
  images ??= draw()
  return images
}

function draw(): ImageRec[] {
  const all = [
    ...onboarding.map(([TITLE, LABEL], at) => ({ CATEGORY: 'onboarding', TITLE, LABEL, IMAGE_BINARY: onboardingPicture(at) })),
    { CATEGORY: 'logo', TITLE: 'TAVO', LABEL: '', IMAGE_BINARY: logoPicture() },
    ...[0, 1, 2, 3, 4].map(at => ({ CATEGORY: 'home', TITLE: '', LABEL: '', IMAGE_BINARY: homePicture(at) })),
  ]
  return all.map((image, at) =>
    ImageRec({ ...image, IMAGE_ID: at + 1, IMAGE_TYPE: 'svg', IMAGE_FILENAME: `${image.CATEGORY}-${at + 1}.svg` }),
  )
}
