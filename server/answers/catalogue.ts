import { GetAllImages } from '../../src/model/operations/catalogue'
import { answer } from '../dispatch'

export const catalogueAnswers = [
  answer(GetAllImages, (_, { world }) => ({ Response: { ResponseCode: 101, ResponseMessage: '', ResponseData: world.images } })),
]
