/*
 * Offers the two ways of confirming as radio buttons, inside a wrapper that follows the loading of
 * the member row. A tap on the option that is already checked runs the same handler, so the
 * current choice can be sent again.
 */
import { BY_CODE, BY_QUESTION } from '@/core/member'
import { view } from '@/runtime/view'
import { RadioGroup } from '@/ui/kit/Checkbox'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import { SecurityPreferences } from './SecurityPreferences'

/**
 * These values are also what is sent and stored, so `SecurityPreference` needs no translation.
 */
const OPTIONS = [
  { value: BY_QUESTION, text: 'Security Questions' },
  { value: BY_CODE, text: 'Mobile One-Time Password' },
]

export default view(SecurityPreferences, screen => (
  <Page>
    <Heading title="Security Preferences">Choose how you wish to verify your account for transactional activities</Heading>
    <Fetched query={screen.GetLocalUserInfoById}>
      <RadioGroup
        label="Verify with"
        options={OPTIONS}
        value={screen.SecurityPreference}
        onChange={screen.OnClickRadioBtn}
        onReselect={screen.OnClickRadioBtn}
      />
    </Fetched>
  </Page>
))
