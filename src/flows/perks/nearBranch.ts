import { Insert_LocalNearMall } from '@/cache/perks/branches'
import { perksViewer } from '@/cache/perks/member'
import { GetCurrentLocation } from '@/core/location'
import { BranchRec } from '@/model/content'
import { GET_ALL_PERKS_NEAR_MALL_BRANCH_ID } from '@/model/operations/perks'
import type { CityMallRecordRecord } from '@/model/perks'
import type { Call } from '@/runtime/server'
import { LocalMallBranches, LocalNearMall } from '@/store/tables'

const branch = (BRANCH_NAME: string) => BranchRec({ BRANCH_NAME })

/** The branch that was near last time. Without one the label is an invitation, so that branches can be chosen without a position. */
export async function lastNearBranch(): Promise<BranchRec> {
  const stored = await LocalNearMall.first()
  return branch(stored?.Name ?? ((await LocalMallBranches.count()) > 0 ? 'Choose a branch' : ''))
}

/** Asks the server for the branch nearest to the phone, and stores it. */
export async function updateNearBranch(call: Call): Promise<void> {
  const { Latitude, Longtitude } = await GetCurrentLocation()
  if (Latitude === 0 && Longtitude === 0) return
  const { NearBranchCode } = await call(GET_ALL_PERKS_NEAR_MALL_BRANCH_ID, {
    TextLatitude: String(Latitude),
    TextLongtitude: String(Longtitude),
    IsPrestige: (await perksViewer()).isPremium,
  })
  const nearest = await LocalMallBranches.first({ where: { BRANCH_CODE: NearBranchCode } })
  if (nearest) await Insert_LocalNearMall(nearest.NAME, nearest.BRANCH_CODE)
}

/** The branches by city, both in the order of their names. */
export async function PopulateLocationList(): Promise<CityMallRecordRecord[]> {
  const branches = await LocalMallBranches.rows({ where: { IS_DELETED: false }, order: 'NAME', limit: 100 })
  const cities = [...new Set(branches.map(({ CITY }) => CITY))].sort()
  const mallsIn = (City: string) =>
    branches
      .filter(({ CITY }) => CITY === City)
      .map(({ ID, BRANCH_CODE, NAME }) => ({ BranchCode: BRANCH_CODE, Id: String(ID), Name: NAME }))
  return cities.map(City => ({ Locations: { City, Mall: mallsIn(City) } }))
}
