/*
 * Draws the redemption of a perk from the state of one screen object: an entry form, the same form
 * locked to a purchase that got no answer, or the receipt. The inputs are bound to the screen's
 * fields and the submit goes to SaveOnClick, while the observers draw again when those fields
 * change. The receipt takes the form's place once the Redeemed getter returns a value, and gives
 * it back when that becomes undefined.
 */
import { observer } from 'mobx-react-lite'
import { showPesos } from '@/core/figures'
import { showDateAndTime } from '@/runtime/clock'
import { bind, view } from '@/runtime/view'
import PerksCardList from '@/ui/cards/PerksCardList.view'
import { Stamped } from '@/ui/catalogue/Stamped'
import { amount, RestrictionOnInputField } from '@/ui/forms/masks'
import { Button } from '@/ui/kit/Button'
import { Fetched } from '@/ui/kit/Fetched'
import { Form } from '@/ui/kit/Form'
import { Icon } from '@/ui/kit/Icon'
import { cloudUploadOutline } from '@/ui/kit/icons'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import { SuccessState } from '@/ui/kit/States'
import { TextField } from '@/ui/kit/TextField'
import { Picture } from '@/ui/shell/content/Picture'
import { NoPerk, PerkPage } from './PerkPage'
import { PerksTransaction } from './PerksTransaction'
import styles from './PerksTransaction.module.css'
import { SingleCard } from './SingleCard'
import { statusStamp, UNCONFIRMED } from './texts'

/**
 * Form has no value while it loads or when the perk does not exist. The view checks this once, so
 * the components below can use perk and cards without checks of their own.
 */
type Props = { screen: PerksTransaction } & NonNullable<PerksTransaction['Form']['value']>
type ReceiptProps = Pick<Props, 'screen' | 'perk'> & NonNullable<PerksTransaction['Redeemed']>

/**
 * The blank has to be allowed because keyboards add one behind a word; checkAndRedeem removes it
 * before the code is looked up. Small letters pass as well.
 */
const merchantCode = RestrictionOnInputField(/[a-zA-Z0-9- ]/, 8)

/**
 * With one card or none there is nothing to pick: the screen has already taken firstCard after its
 * load. The error marks are for empty fields only, so an amount that is too low or a wrong code is
 * told in a popup instead.
 */
const Entries = observer(({ screen, perk, cards, firstCard }: Props) => (
  <>
    {cards.length > 1 ? (
      <PerksCardList IsPrestige={perk.IS_PRESTIGE} OnChangeCardItemEvent={screen.OnChangePerkCardList} />
    ) : (
      <SingleCard card={firstCard} />
    )}
    <TextField
      label={perk.TRANSACTION_AMOUNT > 0 ? `Total amount (at least ${showPesos(perk.TRANSACTION_AMOUNT)})` : 'Total amount'}
      inputMode="numeric"
      placeholder="0.00"
      mask={amount}
      required
      error={screen.isSubmitted && screen.TempTotalAmountVar === ''}
      {...bind(screen, 'TempTotalAmountVar')}
    />
    <TextField
      label="Merchant code"
      placeholder="Ask the staff"
      autoCapitalize="characters"
      mask={merchantCode}
      required
      error={screen.isSubmitted && screen.MerchantCodeVar === ''}
      {...bind(screen, 'MerchantCodeVar')}
    />
  </>
))

/** What was sent without an answer. It cannot be changed, so that the repeat counts as the same redemption. */
const Unconfirmed = observer(({ screen }: Pick<Props, 'screen'>) => (
  <>
    <Rows>
      <ValueRow label="Amount">{showPesos(screen.TotalAmountVar)}</ValueRow>
      <ValueRow label="Card">Ends in {screen.CardDetails.CardNumber.slice(-4)}</ValueRow>
      <ValueRow label="Merchant code">{screen.MerchantCodeVar}</ValueRow>
    </Rows>
    <p className={styles.queued}>{UNCONFIRMED}</p>
  </>
))

/**
 * While isUnconfirmed is set, fixed rows replace the inputs, but the same button submits.
 * SaveOnClick then sends the values that fillIn has put back on the screen.
 */
const RedeemForm = observer(({ screen, perk, cards, firstCard }: Props) => (
  <Form className={styles.form} onSubmit={screen.SaveOnClick}>
    <div className={styles.perk}>
      <Stamped stamp={statusStamp(screen.PerkStatus)} className={styles.picture}>
        <Picture bytes={perk.PERKS_IMAGE_BINARY} />
      </Stamped>
      <div>
        <h2>{perk.HEADLINE}</h2>
        <p>{perk.MERCHANT_NAME}</p>
      </div>
    </div>
    {screen.isUnconfirmed ? <Unconfirmed screen={screen} /> : <Entries screen={screen} perk={perk} cards={cards} firstCard={firstCard} />}
    <Button type="submit" className={styles.submit}>
      REDEEM
    </Button>
  </Form>
))

/** What the member shows to the staff. */
const Receipt = observer(({ screen, perk, DATE_REDEEMED, isQueued }: ReceiptProps) => (
  <>
    <SuccessState title="Perk redeemed" text="Show this screen to the staff." />
    <Rows>
      <ValueRow label="Perk">{perk.HEADLINE}</ValueRow>
      <ValueRow label="Merchant">{perk.MERCHANT_NAME}</ValueRow>
      <ValueRow label="Amount">{showPesos(screen.TotalAmountVar)}</ValueRow>
      <ValueRow label="Card">Ends in {screen.CardDetails.CardNumber.slice(-4)}</ValueRow>
      <ValueRow label="Time">{showDateAndTime(DATE_REDEEMED)}</ValueRow>
    </Rows>
    {isQueued && (
      <p className={styles.queued}>
        <Icon icon={cloudUploadOutline} /> It is kept on this phone, and sent as soon as there is a connection.
      </p>
    )}
    <Button className={styles.submit} disabled={!screen.isDoneEnabled} onClick={screen.back}>
      Done
    </Button>
  </>
))

export default view(PerksTransaction, screen => {
  const { Redeemed } = screen
  const form = screen.Form.value
  return (
    <PerkPage screen={screen} title="Redeem perk" scrollKey={Redeemed ? 'receipt' : 'form'} OnNetworkChanged={screen.OnNetworkChanged}>
      <Fetched query={screen.Form}>
        {!form && <NoPerk onBrowse={() => screen.open('PerksHomepage')} />}
        {form && (Redeemed ? <Receipt screen={screen} perk={form.perk} {...Redeemed} /> : <RedeemForm screen={screen} {...form} />)}
      </Fetched>
    </PerkPage>
  )
})
