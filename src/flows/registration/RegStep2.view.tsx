/*
 * Renders the birth date and card expiry form. The fields are bound to the screen, which counts 0
 * as no month or year chosen and an empty BirthDate as an unusable date. Marks depend on
 * isSubmitted, so none show before the first submit. The year's Fetched sits inside the month's,
 * so the year field waits for both lists. Both lists are read while still pending, so their values
 * must be readable before an answer arrives.
 */
import { bind, view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { SelectField } from '@/ui/kit/Field'
import { FormPage } from '@/ui/kit/FormPage'
import { RegistrationSteps } from '@/ui/verify/RegistrationSteps'
import { BirthDateField } from './BirthDateField'
import { RegStep2 } from './RegStep2'

export default view(RegStep2, screen => (
  <FormPage
    onBack={screen.OnClickBack}
    actions={<RegistrationSteps current="code" />}
    title="Confirm without a code"
    intro="Tell us your birth date, and until when your card is valid."
    action="Submit"
    onSubmit={screen.SUBMITOnClick}
  >
    <BirthDateField
      label="Birth date"
      {...bind(screen, 'TempBDAY')}
      error={screen.isSubmitted && screen.BirthDate === '' && 'Please enter month, day and year.'}
    />
    <Fetched query={screen.GetMonthsList}>
      <SelectField
        label="Expiry month"
        options={screen.GetMonthsList.value.Response.map(({ Id, Label }) => ({ value: Id, text: Label }))}
        {...bind(screen, 'SelectedMonth')}
        error={screen.isSubmitted && screen.SelectedMonth === 0}
      />
      <Fetched query={screen.GetYearsList}>
        <SelectField
          label="Expiry year"
          options={screen.GetYearsList.value.Response.map(({ Years }) => ({ value: Years, text: String(Years) }))}
          {...bind(screen, 'SelectedYear')}
          error={screen.isSubmitted && screen.SelectedYear === 0}
        />
      </Fetched>
    </Fetched>
  </FormPage>
))
