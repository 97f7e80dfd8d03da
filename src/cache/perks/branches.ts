import { GET_ALL_PERKS_MALL_BRANCHES } from '@/model/operations/catalogue'
import { pullRows } from '@/runtime/server'
import type { Pulled } from '@/store/pull'
import { transaction } from '@/store/sql'
import { LocalMallBranches, LocalNearMall } from '@/store/tables'

type PulledBranches = Pulled<typeof LocalMallBranches.row.fields>

export const Func_GetServerMallBranches = (LastSyncDate: string): Promise<PulledBranches> =>
  pullRows(GET_ALL_PERKS_MALL_BRANCHES, { LastSyncDate }, LocalMallBranches)

/** Branches missing from the reply are kept, because merchant codes still refer to them. */
export const Insert_LocalMallBranches = (MallBranches: PulledBranches) => transaction(MallBranches.store())

/** Remembers the one mall near the member. */
export const Insert_LocalNearMall = (Name: string, BranchCode: string) =>
  transaction(LocalNearMall.steps.DeleteAll(), LocalNearMall.steps.CreateOrUpdateAll([{ Name, BranchCode }]))
