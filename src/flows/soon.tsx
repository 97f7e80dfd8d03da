import type { Fields } from '@/model/fields'
import type { PartClass } from '@/runtime/instance'
import { userId } from '@/runtime/member'
import type { Part } from '@/runtime/part'
import { Screen } from '@/runtime/part'
import type { ScreenEntry } from '@/runtime/screens'
import { view } from '@/runtime/view'
import { Notice } from '@/ui/kit/States'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AccountActions from '@/ui/shell/menus/AccountActions.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'

/** A placeholder for a screen that others already open. `tab` is its tab, if it has a tab bar. */
export function soon<I extends Fields = Record<never, never>>(flow: string, name: string, inputs = {} as I, tab = '') {
  const type = Screen(flow, name, inputs, { guests: true }) as PartClass<I, Record<never, never>, Part>
  const draw = view(type, ({ back }) => (
    <Baseframe_Layout bottom={tab && <BottomMenu4Column ActivePage={tab} />}>
      {tab === 'accounts' && <AccountActions UserSkip={userId() === 0} />}
      <Notice title="Coming soon" action="Back" onAction={back} />
    </Baseframe_Layout>
  ))
  return { load: async () => ({ default: draw }) } as ScreenEntry<typeof type>
}
