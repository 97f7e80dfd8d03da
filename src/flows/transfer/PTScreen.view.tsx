/*
 * Draws the points transfer form from the state of its screen object, which also receives the
 * edits, the choice of a card and the submit; nothing is stored here. The source card sits in a
 * dropdown that shows `CardInfo` when chosen and lists the cards through `CardDetail2`. The text
 * fields take value, error and edit handler from `field`, and each adds its own mask.
 */
import { view } from '@/runtime/view'
import CardDetail2 from '@/ui/cards/CardDetail2.view'
import { CardDropdown } from '@/ui/cards/CardDropdown'
import CardInfo from '@/ui/cards/CardInfo.view'
import { FormPage } from '@/ui/kit/FormPage'
import { TextField } from '@/ui/kit/TextField'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { destinationName, destinationNumber, pointsAmount } from './fields'
import { PTScreen } from './PTScreen'
import styles from './PTScreen.module.css'

/**
 * One name is the key of the value, of its error and of the edit, so a message cannot end up under
 * another field.
 */
const field = (screen: PTScreen, name: 'CardNumber' | 'NameOnCard' | 'Amount') => ({
  value: screen[name],
  error: screen.Errors[name],
  onChange: (value: string) => screen.OnEdit(name, value),
})

/**
 * The change button needs at least two cards: with one, `ChangeCount > 1` passes `false` instead
 * of a label.
 */
export default view(PTScreen, screen => (
  <FormPage title="Points Transfer" action="Transfer points" onSubmit={screen.ActionButtonSubmit}>
    <h2 className={styles.step}>From</h2>
    <CardDropdown
      label="From"
      chosen={
        <CardInfo
          InCardInfoName={screen.ChangeName}
          InCardInfoCardNo={screen.ChangeCardNo}
          InCardInfoPoints={screen.ChangePoints}
          InCardInfoCardType={screen.ChangeCardType}
          InCardInfoCount={screen.ChangeCount}
          Event1={screen.CardInfoEvent1}
        />
      }
      button={screen.ChangeCount > 1 && 'Change card'}
      open={screen.showSources}
      onToggle={screen.ChangeSourceCardOnClick}
    >
      <CardDetail2 CardDetails2Event={screen.UpdateName} />
    </CardDropdown>
    {screen.Errors.Source && (
      <p className={styles.error} role="alert">
        {screen.Errors.Source}
      </p>
    )}
    <h2 className={styles.step}>To</h2>
    <TextField label="Card number" inputMode="numeric" mask={destinationNumber} {...field(screen, 'CardNumber')} />
    <TextField label="Name on card" mask={destinationName} {...field(screen, 'NameOnCard')} />
    <TextField label="Points to transfer" inputMode="decimal" mask={pointsAmount} {...field(screen, 'Amount')} />
    <AndroidBackButton_Press IsDefault />
  </FormPage>
))
