/*
 * Shows a waiting text while the mailed link is checked. The body is null because the screen class
 * tells the result in a popup.
 */
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import { CEMAILConfirmation } from './CEMAILConfirmation'

export default view(CEMAILConfirmation, screen => (
  <Page>
    <Heading title="Change Email Address" />
    <Fetched query={screen.ValidateEmail} text="Checking your link...">
      {null}
    </Fetched>
  </Page>
))
