import '../../src/ui/theme.css'
import { setupIonicReact } from '@ionic/react'
import { createRoot } from 'react-dom/client'
import { App } from '../../src/runtime/App'
import { setUserId } from '../../src/runtime/member'
import { startNavigation } from '../../src/runtime/navigation'
import { Screen } from '../../src/runtime/part'
import { view } from '../../src/runtime/view'
import { memoryEngine } from '../../src/store/engine'
import { openStore } from '../../src/store/table'
import { tables } from '../../src/store/tables'
import Baseframe_Layout from '../../src/ui/shell/Baseframe_Layout.view'
import BottomMenu4Column from '../../src/ui/shell/BottomMenu4Column.view'
import MenuIcon from '../../src/ui/shell/MenuIcon.view'

/** The frame of the main screens with all its places filled: once on a screen of the tab bar, once on another. */

const PERKS = Array.from({ length: 40 }, (_, at) => `Perk ${at + 1}`).map(perk => <li key={perk}>{perk}</li>)

const framed = (name: string, title: string) => {
  class Framed extends Screen('Perks', name) {
    Pulled = 0

    async Refresh() {
      await new Promise(resolve => setTimeout(resolve, 300))
      this.Pulled += 1
    }
  }
  const draw = view(Framed, screen => (
    <Baseframe_Layout
      UsePullToRefresh
      OnPullToRefresh={screen.Refresh}
      headerLeft={<MenuIcon />}
      title={<h1>{title}</h1>}
      headerRight={
        <button type="button" className="link" onClick={() => screen.open('PerksNearYou' as never)}>
          Near you
        </button>
      }
      bottom={<BottomMenu4Column ActivePage="perks" />}
    >
      <p>refreshed {screen.Pulled} times</p>
      <ol style={{ lineHeight: 4 }}>{PERKS}</ol>
    </Baseframe_Layout>
  ))
  return { load: async () => ({ default: draw }) }
}

setupIonicReact({ mode: 'md' })
setUserId(7)
await openStore(await memoryEngine(), tables)
const screens = {
  PerksHomepage: framed('PerksHomepage', 'Perks'),
  PerksNearYou: framed('PerksNearYou', 'Perks near you, today and tomorrow'),
}
await startNavigation(screens, 'PerksHomepage')
createRoot(document.getElementById('app') as HTMLElement).render(<App />)
