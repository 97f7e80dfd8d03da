import type { ImageRec } from '../model/content'
import { GetAllImages } from '../model/operations/catalogue'
import { handled } from '../runtime/errors'
import { callServer } from '../runtime/server'
import { LocalImages } from '../store/tables'

/** Copies the pictures of the entry, sign-in and home screens to the phone. Pictures already there stay. */
export async function SyncOnBoardingImages(): Promise<void> {
  await Insert_LocalOnBoardingImages(await Func_GetServerOnBoardingImages())
}

async function Func_GetServerOnBoardingImages(): Promise<readonly ImageRec[]> {
  const { Response } = await callServer(GetAllImages, { Request: { Token: '' } })
  return Response.ResponseData
}

async function Insert_LocalOnBoardingImages(images: readonly ImageRec[]): Promise<void> {
  const rows = images.map(image => ({
    Id: image.IMAGE_ID,
    ImageBinary: image.IMAGE_BINARY,
    ImageType: image.IMAGE_TYPE,
    ImageFilename: image.IMAGE_FILENAME,
    Label: image.LABEL,
    Title: image.TITLE,
    Category: image.CATEGORY,
  }))
  await handled(
    'OnBoarding.Insert_LocalOnBoardingImages',
    () => LocalImages.CreateOrUpdateAll(rows),
    () => undefined,
  )
}
