import { Func_HasAlreadyRedeemed, Func_HasLastLoggedInCache, perksMember } from '@/cache/perks/member'
import {
  type LocalPerksIdentifierTextTextTextDateTimeDateTimeIntegerIntegerRecord as Deal,
  GetFlashDeal,
} from '@/model/operations/catalogue'
import { Const_FlashDealTypes, TextTextText3Record } from '@/model/state'
import { handled } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Block } from '@/runtime/part'
import type { Call } from '@/runtime/server'
import { onStored } from '@/store/database'
import { LocalFlashDealFlag, LocalPerks } from '@/store/tables'
import { startCountdown } from '@/ui/catalogue/countdown'

const isSoldOut = ({ TYPE, QTY_LEFT }: Deal) => TYPE !== Const_FlashDealTypes.TimeBound && QTY_LEFT <= 0

/** The current flash deal, if it may be shown: once per start of the app, and only if the member can still redeem it. */
async function dealToShow(call: Call): Promise<Deal[]> {
  const { ActiveFlashDeal: deal, Success } = await call(GetFlashDeal, {})
  const mayShow =
    Success &&
    !isSoldOut(deal) &&
    (await LocalFlashDealFlag.count({ Flag: true })) > 0 &&
    (await LocalPerks.count({ PERKS_ID: deal.PERKS_ID })) > 0 &&
    !(await Func_HasAlreadyRedeemed(deal.PERKS_ID, await perksMember()))
  return mayShow ? [deal] : []
}

/** Shows the current flash deal over the home screen. */
export class FlashDealBlock extends Block('MainFlow', 'FlashDealBlock', {}, { OnRedeemNotLoggedIn: [] }) {
  /** The deal is optional, so a failed call shows nothing. */
  GetFlashDeal = this.query(
    () =>
      handled(
        'FlashDealBlock.GetFlashDeal',
        () => dealToShow(this.call),
        () => [],
      ),
    { after: (): unknown => this.OnAfterFetchGetFlashDeal() },
  )
  isDisplayFlashDeal = false
  isDisplayTimeout = false
  CountdownValue = TextTextText3Record({ Hour: '00', Minutes: '00', Seconds: '00' })

  override OnInitialize() {
    // At a start, Home may ask before the flag of this run is written.
    this.onLeave(onStored(LocalFlashDealFlag, () => !this.FlashDeal && this.GetFlashDeal.reload()))
  }

  get FlashDeal(): Deal | undefined {
    return this.GetFlashDeal.value[0]
  }

  /** Some deals have no end time, only a quantity. */
  get hasTimeLeft(): boolean {
    return !this.isDisplayTimeout && this.FlashDeal?.TYPE !== Const_FlashDealTypes.EventTriggered
  }

  async OnAfterFetchGetFlashDeal() {
    if (!this.FlashDeal) return
    this.isDisplayFlashDeal = true
    this.StartCountDown(this.FlashDeal.DATE_END, this.FlashDeal.SERVER_DATE)
    await this.RemoveFlashDealFlag()
  }

  StartCountDown(CountDownDateTime: string, CurrentDateTime: string) {
    this.stopCountDown = startCountdown(CountDownDateTime, CurrentDateTime, (left, isOver) => {
      this.CountdownValue = left
      this.isDisplayTimeout = isOver
    })
    this.onLeave(this.stopCountDown)
  }
  private stopCountDown = () => {}

  RemoveFlashDealFlag() {
    return LocalFlashDealFlag.DeleteAll()
  }

  async OnClickRedeem(PerkID: number) {
    if (userId() === 0 && !(await Func_HasLastLoggedInCache()).Result) return this.OnRedeemNotLoggedIn()
    this.isDisplayFlashDeal = false
    this.open('PerksTransaction', { PerkID })
  }

  CloseFlashDeal() {
    this.stopCountDown()
    this.isDisplayFlashDeal = false
  }
}
