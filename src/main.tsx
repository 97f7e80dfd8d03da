import { createRoot } from 'react-dom/client'
import { device } from './device/bridge'
import { meetPhone } from './device/phone'
import { screens } from './flows/screens'
import { App, Notice } from './runtime/App'
import { trace } from './runtime/errors'
import { startNavigation } from './runtime/navigation'
import { workerEngine } from './store/client'
import { look } from './store/database'
import { openStore } from './store/table'
import { tables } from './store/tables'
import './ui/theme.css'

const root = createRoot(document.getElementById('app') as HTMLElement)

const TAKE_OVER = 'tavo.takeOver'

function openElsewhere(): void {
  const takeOver = () => {
    sessionStorage.setItem(TAKE_OVER, 'yes')
    location.reload()
  }
  const text = 'The app can be used in one window at a time.'
  root.render(<Notice title="TAVO is open in another window" text={text} action="Use it here" onAction={takeOver} />)
}

async function start(): Promise<void> {
  const how = sessionStorage.getItem(TAKE_OVER) ? 'take over' : 'wait'
  sessionStorage.removeItem(TAKE_OVER)
  try {
    await openStore(await workerEngine(how, openElsewhere), tables)
    await meetPhone()
    await startNavigation(screens, 'OnboardScreen')
    root.render(<App />)
  } catch (error) {
    if (error instanceof Error && error.name === 'OpenElsewhere') return openElsewhere()
    trace('Start', error)
    console.error(error)
    root.render(<Notice title="There was an error processing your request." action="Reload" onAction={() => location.reload()} />)
  }
}

if (!PHONE_BUILD) Object.assign(window, { store: { query: look }, device })

void start()
