import { GetAllImages } from '@/model/operations/catalogue'
import { handled } from '@/runtime/errors'
import { pullRows } from '@/runtime/server'
import { type Pulled, withPulled } from '@/store/pull'
import { transaction } from '@/store/sql'
import { LocalImages } from '@/store/tables'

type Images = Pulled<typeof LocalImages.row.fields>

/** Copies the pictures of the entry, sign-in and home screens to the phone. Pictures already there stay. */
export async function SyncOnBoardingImages(): Promise<void> {
  const images = await Func_GetServerOnBoardingImages()
  await withPulled(images, () => Insert_LocalOnBoardingImages(images))
}

/** The field of the server's picture that fills each column. */
export const imageColumns = {
  Id: 'IMAGE_ID',
  ImageBinary: 'IMAGE_BINARY',
  ImageType: 'IMAGE_TYPE',
  ImageFilename: 'IMAGE_FILENAME',
  Label: 'LABEL',
  Title: 'TITLE',
  Category: 'CATEGORY',
} as const

const Func_GetServerOnBoardingImages = (): Promise<Images> =>
  pullRows(GetAllImages, { Request: { Token: '' } }, LocalImages, { from: imageColumns })

export async function Insert_LocalOnBoardingImages(images: Images): Promise<void> {
  await handled('OnBoarding.Insert_LocalOnBoardingImages', () => transaction(images.store()))
}
