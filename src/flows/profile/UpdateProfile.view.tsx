/*
 * Renders the personal details screen: a card switcher, the holder's name and birth date, and the
 * form with consent and save button. Holder and form come from one `MemberData` result, so they
 * belong to the same card. The fields edit the `DetailsForm` in that result, and submitting hands
 * it to `UpdateValidation`. The chosen cards and the consent tick live on the screen object
 * instead, outside the form's own edits.
 */
import { observer } from 'mobx-react-lite'
import { bind, view } from '@/runtime/view'
import { CardDropdown, CardSummary } from '@/ui/cards/CardDropdown'
import CardList from '@/ui/cards/CardList.view'
import { shownNumber } from '@/ui/cards/card'
import UpdateCardDetails from '@/ui/cards/UpdateCardDetails.view'
import { Button } from '@/ui/kit/Button'
import { Checkbox } from '@/ui/kit/Checkbox'
import { Fetched } from '@/ui/kit/Fetched'
import { Form } from '@/ui/kit/Form'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { LegalText } from '@/ui/shell/terms/LegalText'
import { DetailsFields } from './DetailsFields'
import type { DetailsForm } from './DetailsForm'
import type { holderTexts } from './details'
import { UpdateProfile } from './UpdateProfile'
import styles from './UpdateProfile.module.css'

/**
 * Goes with `showsDraft`, which is true only if a kept draft was found and the form still holds
 * edits after loading.
 */
const NOT_SAVED = 'The form shows your last entries. They are not saved on this card yet.'

/**
 * An unusable birth date arrives as an empty string, so its row is left out rather than shown
 * blank.
 */
const Holder = ({ name, born }: ReturnType<typeof holderTexts>) => (
  <Rows>
    <ValueRow label="Name">{name}</ValueRow>
    {born && <ValueRow label="Born">{born}</ValueRow>}
  </Rows>
)

/**
 * With one card the list is left out, because `StartProcess` has already set `Var1Cardno` to that
 * card. With more, `CardList` reports the choice to `getCardListEvent`, and an empty choice sets
 * `lacksCard`, which marks the group as invalid. The `tabIndex` of -1 lets code focus the group
 * without making it a tab stop.
 */
const Submit = observer(({ screen }: { screen: UpdateProfile }) => (
  <>
    {screen.TotalRegisterCard > 1 && (
      <fieldset className={styles.cards} aria-invalid={screen.lacksCard} tabIndex={-1}>
        <legend>Which card/s would you like these changes be applied to?</legend>
        <CardList InCardNo={screen.initialCards} Event1={screen.getCardListEvent} />
      </fieldset>
    )}
    <div className={styles.consent}>
      <p>
        <LegalText
          text="I understand and agree that by clicking the applicable icon or button, I am giving my consent to Orla Merit and its Service Group to collect, store, access, share, process, and/or destroy copies of my personal data in relation to my Membership (about data collection and processing)"
          links={{ 'about data collection': 'articleVII', processing: 'articleVII' }}
        />
      </p>
      <p>
        <LegalText
          text="I likewise certify that I have read, understood, and agree to be bound by the updated Terms & Conditions and Privacy Policy of the Orla Merit Loyalty Program. Furthermore, I hereby confirm that all information I have provided in this form are true and correct."
          links={{ 'Terms & Conditions': 'terms', 'Privacy Policy': 'privacy' }}
        />
      </p>
    </div>
    <Checkbox {...bind(screen, 'TermsandCondition')}>I agree</Checkbox>
    <Button type="submit" disabled={!screen.TermsandCondition}>
      Save changes
    </Button>
  </>
))

/**
 * A read-only form shows the reason and leaves out `Submit`, so it has no save button, but the
 * download link stays. `DownloadOnClick` needs the form to keep its entries before the other
 * screen opens.
 */
const Details = ({ screen, form, showsDraft }: { screen: UpdateProfile; form: DetailsForm; showsDraft: boolean }) => (
  <Form className={styles.form} onSubmit={() => screen.UpdateValidation(form)}>
    {form.isReadOnly && <p className={styles.note}>{screen.readOnlyReason}</p>}
    {showsDraft && <p className={styles.note}>{NOT_SAVED}</p>}
    <DetailsFields screen={screen} form={form} />
    {!form.isReadOnly && <Submit screen={screen} />}
    <Button kind="link" onClick={() => screen.DownloadOnClick(form)}>
      Download my personal details
    </Button>
  </Form>
)

export default view(UpdateProfile, screen => {
  // Undefined while the local cards do not contain the shown number, as before `StartProcess` has
  // set `primarycard`. The switcher is left out then.
  const { card } = screen
  // The children of `Fetched` are evaluated before it can decide what to show, so they must check
  // for a missing value themselves.
  const loaded = screen.MemberData.value

  return (
    <Page onBack={screen.CallBack}>
      <Heading title="Personal Details" />
      {card && screen.TotalRegisterCard > 1 && (
        <CardDropdown
          label="Card"
          button={<CardSummary type={card.CardType} title={card.NameOnCard} number={shownNumber(card)} />}
          open={screen.ShowCardDetails}
          onToggle={screen.OnClickToggleInfoButton}
        >
          <UpdateCardDetails UpdateCardDetailsEvent={screen.UpdateCardDetailsUpdateCardDetailsEvent} />
        </CardDropdown>
      )}
      <Fetched query={screen.MemberData}>
        {loaded && <Holder {...loaded.holder} />}
        {loaded && <Details screen={screen} form={loaded.form} showsDraft={loaded.showsDraft} />}
      </Fetched>
      <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
    </Page>
  )
})
