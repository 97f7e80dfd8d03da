/*
 * Draws the form for a further card. Its fields are bound by name to the inputs of `AddCard`, and
 * submitting runs `OnClickAddCard`, which checks them before anything is sent.
 */
import { dayOf } from '@/runtime/clock'
import { bind, view } from '@/runtime/view'
import { input_card_number, nameOnCard } from '@/ui/forms/masks'
import { DateField } from '@/ui/kit/Field'
import { FormPage } from '@/ui/kit/FormPage'
import { TextField } from '@/ui/kit/TextField'
import { AddCard } from './AddCard'

/**
 * The number stays in groups here; `AddCard` strips the blanks before it checks and sends it.
 */
export default view(AddCard, screen => (
  <FormPage
    title="Add Another Card"
    intro="Enter the number and the name as they are printed on the card."
    action="Add card"
    onSubmit={screen.OnClickAddCard}
  >
    <TextField label="Card number" inputMode="numeric" mask={input_card_number} {...bind(screen, 'CardNumber')} />
    <TextField label="Name on card" autoCapitalize="characters" mask={nameOnCard} {...bind(screen, 'CardName')} />
    <DateField label="Birth date" max={dayOf()} {...bind(screen, 'BirthDate')} />
  </FormPage>
))
