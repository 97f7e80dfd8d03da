/*
 * Shows three checkboxes on a plain page, each tied by `bind` to the field of `CardChanges` with
 * that name, and all start unticked.
 */
import { bind, view } from '@/runtime/view'
import { Checkbox } from '@/ui/kit/Checkbox'
import { Page } from '@/ui/kit/Page'
import { Rows } from '@/ui/kit/Rows'
import { CardChanges } from './CardChanges'

export default view(CardChanges, screen => (
  <Page title="Card Changes">
    <Rows>
      <Checkbox {...bind(screen, 'option1')}>Option 1</Checkbox>
      <Checkbox {...bind(screen, 'option2')}>Option 2</Checkbox>
      <Checkbox {...bind(screen, 'option3')}>Option 3</Checkbox>
    </Rows>
  </Page>
))
