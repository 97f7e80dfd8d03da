/*
 * Builds two screens from one factory, which differ in name and title and share the long list and
 * the pull counter. The link in the header of the first leads to the second.
 */
import { setUserId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import MenuIcon from '@/ui/shell/menus/MenuIcon.view'

/** The frame of the main screens with all its places filled: once on a screen of the tab bar, once on another. */

const PERKS = Array.from({ length: 40 }, (_, at) => `Perk ${at + 1}`).map(perk => <li key={perk}>{perk}</li>)

/**
 * The name goes into the base class, so each call makes a class of its own, and the two screens
 * count their pulls apart.
 */
const framed = (name: string, title: string) => {
  class Framed extends Screen('Perks', name) {
    Pulled = 0

    Refresh() {
      this.Pulled += 1
    }
  }
  return view(Framed, screen => (
    <Baseframe_Layout
      UsePullToRefresh
      OnPullToRefresh={screen.Refresh}
      headerLeft={<MenuIcon />}
      title={<h1>{title}</h1>}
      headerRight={
        <Button kind="link" onClick={() => screen.open('PerksNearYou' as never)}>
          Near you
        </Button>
      }
      bottom={<BottomMenu4Column ActivePage="perks" />}
    >
      <p>refreshed {screen.Pulled} times</p>
      <ol style={{ lineHeight: 4 }}>{PERKS}</ol>
    </Baseframe_Layout>
  ))
}

/**
 * The sample page opens the first key, and the `Near you` button opens the second by this exact
 * name.
 */
export const screens = {
  PerksHomepage: framed('PerksHomepage', 'Perks'),
  PerksNearYou: framed('PerksNearYou', 'Perks near you, today and tomorrow'),
}

export const prepare = async () => setUserId(7)
