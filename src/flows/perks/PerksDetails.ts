/*
 * Joins a perk's stored record with the member's saved, redeemed and open-purchase state, and runs
 * saving and redeeming from the result. The record is read from the phone first; for a flash deal,
 * a server check then fills `PerkStatus`. That status feeds `isOver`, which decides the stamp and
 * whether the view's buttons are enabled. Both member actions go through `Guest.asMember`, and
 * redeeming asks the server again because the earlier answer may be old.
 */
import { perkDetails, perkLocations } from '@/cache/perks/details'
import { Func_CheckingPerkSubStatus } from '@/cache/perks/flashDeals'
import { Func_GetSavedPerkId, Func_HasAlreadyRedeemed, perksMember, savePerk } from '@/cache/perks/member'
import { openPurchase } from '@/cache/perks/openPurchases'
import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { isOnline } from '@/device/network'
import { longInteger } from '@/model/fields'
import { Screen } from '@/runtime/part'
import { LocalPerks, LocalPerksImages, LocalPerksMerchantCodes, LocalPerksUserRedemptions } from '@/store/tables'
import { GuestPrompt } from './GuestPrompt'
import { FLASH_DEAL_OFFLINE, STAMPS, statusStamp } from './texts'

async function readPerk(PerkID: number) {
  const member = await perksMember()
  const [perk, savedId, isRedeemed, open] = await Promise.all([
    perkDetails(PerkID),
    Func_GetSavedPerkId(PerkID, member),
    Func_HasAlreadyRedeemed(PerkID, member),
    openPurchase(PerkID),
  ])
  // A missing perk stays falsy, so the view can show its empty state. `isUnconfirmed` needs an
  // open purchase whose `isMade` is exactly false; without a purchase the comparison is `undefined
  // === false`, which is false.
  return perk && { ...perk, IsSaved: savedId !== 0, isRedeemed, isOpen: open !== undefined, isUnconfirmed: open?.isMade === false }
}

/** One perk, to read, save or redeem. */
export class PerksDetails extends Screen('Perks', 'PerksDetails', { PerkID: longInteger() }, { guests: true, linkInputs: ['PerkID'] }) {
  PerkDetails = this.load(() => readPerk(this.PerkID), {
    after: (): unknown => this.OnAfterFetchGetLocalPerk(),
    follows: [LocalPerks, LocalPerksImages, LocalPerksUserRedemptions],
  })
  AvailableLocations = this.query(() => perkLocations(this.PerkID), { follows: [LocalPerksMerchantCodes] })
  Guest = new GuestPrompt(this)
  /** Of a flash deal: 0 available or not known, 2 sold out, 3 timed out. */
  PerkStatus = 0
  private isChecked = false

  /** A deal that the member may have got stays open to them, also when it is over. */
  get isOver() {
    // With status 2 and an open purchase this is false, so REDEEM stays enabled; with status 2 and
    // no purchase it is true.
    return this.PerkStatus !== 0 && !this.PerkDetails.value?.isOpen
  }

  get stamp() {
    // Redeemed is tested first, so a deal that has since sold out still shows the redeemed stamp.
    if (this.PerkDetails.value?.isRedeemed) return STAMPS.redeemed
    return this.isOver ? statusStamp(this.PerkStatus) : undefined
  }

  /** The perk's texts that are not empty. */
  get sections() {
    const { DESCRIPTION = '', HOW_TO_AVAIL = '', TERMS_CONDITION = '' } = this.PerkDetails.value ?? {}
    return [
      { title: 'Description', text: DESCRIPTION },
      { title: 'How to avail', text: HOW_TO_AVAIL },
      { title: 'Terms and conditions', text: TERMS_CONDITION },
    ].filter(({ text }) => text !== '')
  }

  override async OnInitialize() {
    if (this.PerkID === 0) await this.open('PerksHomepage')
  }

  override OnReady() {
    TrackLayoutScreen('Perks Detail')
  }

  /** The perk is on the screen already. The stamp follows when the server has answered. */
  async OnAfterFetchGetLocalPerk() {
    // Leaving here keeps `isChecked` false, so a perk first read offline can still be checked
    // after a later read.
    if (this.isChecked || !this.PerkDetails.value?.isFlashDeal || !isOnline()) return
    this.isChecked = true
    const { SubStatus } = await Func_CheckingPerkSubStatus(this.PerkID)
    // `||=` writes only over 0. If a tap on REDEEM has stored 2 while this request was under way,
    // a late 0 does not bring the deal back.
    this.PerkStatus ||= SubStatus
  }

  OnClickSave() {
    EventTrack('Perks', 'OnClick Save')
    return this.Guest.asMember(async member => {
      // The save must end before the next screen opens, because `PerksSaved` looks for the saved
      // row when it loads.
      await savePerk(this.PerkID, member)
      await this.open('PerksSaved', { PerksId: this.PerkID })
    })
  }

  OnClickRedeem() {
    EventTrack('Perks', 'OnClick Redeem')
    return this.Guest.asMember(async () => {
      const { isFlashDeal, isOpen } = this.PerkDetails.value ?? {}
      if (isFlashDeal && !isOpen) {
        if (!isOnline()) return this.popup.notice(FLASH_DEAL_OFFLINE)
        const { Status, SubStatus, Message } = await Func_CheckingPerkSubStatus(this.PerkID)
        // Stored before `Status` is tested, so a refusal with a status other than 0 also updates
        // the stamp and disables the buttons behind the notice.
        this.PerkStatus = SubStatus
        if (!Status) return this.popup.notice(Message)
      }
      await this.open('PerksTransaction', { PerkID: this.PerkID })
    })
  }

  OnClickPopularPerks() {
    return this.open('PerksHomepage')
  }
}
