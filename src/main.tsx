// First, so that what screens say of their own looks wins.
import './ui/theme.css'
import './ui/splash.css'
import { setupIonicReact } from '@ionic/react'
import { createRoot } from 'react-dom/client'
import { memberRow } from './core/member'
import { device } from './device/bridge'
import { meetPhone } from './device/phone'
import { screens } from './flows/screens'
import { App, Notice } from './runtime/App'
import { trace, traces } from './runtime/errors'
import { setUserId, userId } from './runtime/member'
import { addressOf, startNavigation } from './runtime/navigation'
import { startSession } from './session/lifecycle'
import { workerEngine } from './store/client'
import { look } from './store/database'
import { openStore } from './store/table'
import { tables } from './store/tables'
import { TriggerOfflineDataSync } from './sync/runner'

// One look on every phone.
setupIonicReact({ mode: 'md' })

const root = createRoot(document.getElementById('app') as HTMLElement)

const FIRST = 'OnboardScreen'
const TAKE_OVER = 'tavo.takeOver'

function openElsewhere(): void {
  const takeOver = () => {
    sessionStorage.setItem(TAKE_OVER, 'yes')
    location.reload()
  }
  const text = 'The app can be used in one window at a time.'
  root.render(<Notice title="TAVO is open in another window" text={text} action="Use it here" onAction={takeOver} />)
}

/** Fills the bar of the start picture, in whole percent. */
function OnUpgradeProgress(Completed: number, Total: number): void {
  const bar = document.getElementById('loaded') as HTMLProgressElement
  bar.value = Math.trunc((Completed * 100) / Total)
}

async function start(): Promise<void> {
  const how = sessionStorage.getItem(TAKE_OVER) ? 'take over' : 'wait'
  sessionStorage.removeItem(TAKE_OVER)
  try {
    await openStore(await workerEngine(how, openElsewhere), tables)
    OnUpgradeProgress(1, 3)
    await meetPhone()
    OnUpgradeProgress(2, 3)
    // A sign-in that was cut off before the phone had its member starts anew.
    if (userId() !== 0 && !(await memberRow())) setUserId(0)
    startSession()
    const isElsewhere = location.pathname !== '/' && location.pathname !== addressOf(FIRST)
    await startNavigation(screens, FIRST)
    // The first screen brings the catalogue up to date; who reloads on another one would wait for it.
    if (isElsewhere) TriggerOfflineDataSync()
    root.render(<App />)
  } catch (error) {
    if (error instanceof Error && error.name === 'OpenElsewhere') return openElsewhere()
    trace('Start', error)
    console.error(error)
    root.render(<Notice title="There was an error processing your request." action="Reload" onAction={() => location.reload()} />)
  }
}

if (!PHONE_BUILD) Object.assign(window, { store: { query: look }, device, traces })

void start()
