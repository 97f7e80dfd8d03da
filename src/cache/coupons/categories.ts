import { GET_ALL_CATEGORIES } from '@/model/operations/catalogue'
import { callServer } from '@/runtime/server'
import { LocalCouponCategories } from '@/store/tables'

type Categories = Awaited<ReturnType<typeof Func_GetServerCouponCategories>>

export const Func_GetServerCouponCategories = async () => (await callServer(GET_ALL_CATEGORIES, {})).Categories

export const Insert_CouponCategories = (Categories: Categories) => LocalCouponCategories.CreateOrUpdateAll(Categories)
