import type { Fields } from '../model/fields'
import { showFeedback } from '../runtime/feedback'
import type { PartClass } from '../runtime/life'
import { userId } from '../runtime/member'
import type { ScreenEntry } from '../runtime/navigation'
import { type Part, Screen } from '../runtime/part'
import { view } from '../runtime/view'
import AccountActions from '../ui/shell/AccountActions.view'
import Baseframe_Layout from '../ui/shell/Baseframe_Layout.view'
import BottomMenu from '../ui/shell/BottomMenu.view'
import BottomMenu4Column from '../ui/shell/BottomMenu4Column.view'

const ON_ITS_WAY = 'This part of the app is on its way.'

const Notice = ({ back }: { back: () => void }) => (
  <div className="notice">
    <h1>Coming soon</h1>
    <p>{ON_ITS_WAY}</p>
    <button type="button" className="primary" onClick={() => back()}>
      Back
    </button>
  </div>
)

/**
 * A screen that other screens already lead to, with its inputs, before it is built. `tab` is the key of its
 * tab, where it has a tab bar.
 */
export function soon<I extends Fields = Record<never, never>>(flow: string, name: string, inputs = {} as I, tab = '') {
  const type = Screen(flow, name, inputs) as PartClass<I, Record<never, never>, Part>
  const draw = view(type, ({ back }) =>
    tab === '' ? (
      <Notice back={back} />
    ) : (
      <Baseframe_Layout bottom={tab === 'card' ? <BottomMenu /> : <BottomMenu4Column ActivePage={tab} />}>
        {tab === 'accounts' && (
          <div style={{ padding: 'var(--space-m)' }}>
            <AccountActions UserSkip={userId() === 0} DeactivateAccountEvent={() => showFeedback('info', ON_ITS_WAY)} />
          </div>
        )}
        <Notice back={back} />
      </Baseframe_Layout>
    ),
  )
  return { load: async () => ({ default: draw }), screen: type } as ScreenEntry<typeof type>
}
