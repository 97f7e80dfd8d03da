// The base styles come first, so that the theme and the screens can override them.
import './ui/kit/ionic'
import './ui/theme/theme.css'
import './ui/theme/splash.css'
import { autorun } from 'mobx'
import type { ReactNode } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { databaseKey, loadDeviceInfo } from './device/phone'
import { screens } from './flows/screens'
import { addressOf } from './runtime/address'
import { inBackground, trace, traces } from './runtime/errors'
import { changingSession, setUserId, userId } from './runtime/member'
import { currentScreen, openScreen, startNavigation } from './runtime/navigation'
import { endPreviews, loadPreviews } from './runtime/previews'
import { whenIdle } from './runtime/timers'
import { startSession } from './session/lifecycle'
import { listenForLinks } from './session/links'
import { debugQuery } from './store/database'
import type { Engine } from './store/engine'
import { setKeySource } from './store/secret'
import { openStore } from './store/table'
import { tables } from './store/tables'
import { onSync, syncSettled, TriggerOfflineDataSync } from './sync/runner'
import { Notice } from './ui/kit/States'
import { App, ErrorPage } from './ui/shell/App'

const FIRST_SCREEN = 'OnboardScreen'

const LAST_MEMBER = 'tavo.lastMember'

let root: Root | undefined
/** The app has said why it cannot go on. Nothing may take the place of that. */
let hasStopped = false

function show(content: ReactNode): void {
  if (hasStopped) return
  root ??= createRoot(document.getElementById('app') as HTMLElement)
  root.render(content)
}

/** What the member reads when the database cannot be used, by the name of the error. */
const PROBLEMS: { [name: string]: { title: string; text: string; action: string } } = {
  OpenElsewhere: {
    title: 'TAVO is open in another window',
    text: 'The app can be used in one window at a time.',
    action: 'Use it here',
  },
  Damaged: {
    title: 'Please sign in again',
    text: 'What the app had stored on this phone was damaged, and had to be removed. Your cards and points are safe.',
    action: 'Go on',
  },
  StorageFull: {
    title: 'The storage of this phone is full',
    text: 'TAVO needs a little room to start. Please delete something, and try again.',
    action: 'Try again',
  },
  StorageRefused: {
    title: 'TAVO cannot start in this window',
    text: 'It needs a window that may store data, so not a private one.',
    action: 'Try again',
  },
  InsecureAddress: {
    title: 'TAVO cannot start at this address',
    text: 'It needs an address that begins with https, or localhost.',
    action: 'Try again',
  },
}

/** Says why the app cannot go on. `takeOver` starts it again, in this window. */
export function showProblem(name: string, takeOver: () => void): void {
  if (name === 'Damaged') {
    // Nobody is signed in any more.
    localStorage.removeItem(LAST_MEMBER)
    history.replaceState(null, '', '/')
  }
  const problem = PROBLEMS[name]
  show(problem ? <Notice {...problem} onAction={takeOver} /> : <ErrorPage />)
  hasStopped = true
}

/** Fills the progress bar of the splash screen. */
function OnUpgradeProgress(Completed: number, Total: number): void {
  const bar = document.getElementById('loaded') as HTMLProgressElement
  bar.value = Math.trunc((Completed * 100) / Total)
}

async function showFirstScreen(): Promise<void> {
  // The first screen would send a member on to Home. Going there directly saves loading and drawing it.
  if (userId() !== 0 && location.pathname === '/') history.replaceState(history.state, '', addressOf('Home'))
  await startNavigation(screens, FIRST_SCREEN)
  show(<App />)
}

/**
 * Opening the database takes longer than drawing Home, so Home is drawn meanwhile for the member of the last run.
 * That id is only a guess, and a wrong guess starts the screen again.
 */
function guessMember(): number {
  const isHome = ['/', addressOf('Home')].includes(location.pathname)
  const guess = isHome ? Number(localStorage.getItem(LAST_MEMBER)) || 0 : 0
  setUserId(guess)
  return guess
}

/**
 * A browser fetches a screen's code at its first visit, which needs a connection. So all code is brought into the
 * browser's cache after the first sync. It is not run, because that would take memory.
 */
async function fetchAllScreens(): Promise<void> {
  await new Promise(resolve => onSync({ complete: resolve }))
  await syncSettled()
  const manifest = await fetch('/assets/manifest.json', { cache: 'no-cache' })
  const chunks: { file: string; css?: string[] }[] = Object.values(await manifest.json())
  for (const path of new Set(chunks.flatMap(({ file, css = [] }) => [file, ...css]))) {
    await new Promise<void>(resolve => whenIdle(resolve))
    await (await fetch(`/${path}`)).arrayBuffer()
  }
}

export async function start(engine: Promise<Engine>, takeOver: () => void): Promise<void> {
  try {
    setKeySource(databaseKey)
    // Otherwise the phone may delete the database when its storage runs low.
    inBackground('Start.Persist', async () => navigator.storage.persist())
    await loadDeviceInfo()
    OnUpgradeProgress(1, 3)
    const guess = guessMember()
    await changingSession(async () => {
      // The previews are only worth waiting for until the database is there.
      if (guess !== 0) await Promise.race([loadPreviews(), engine]).then(showFirstScreen)
      await openStore(await engine, tables)
      OnUpgradeProgress(2, 3)
      await startSession()
    })
    endPreviews()
    autorun(() => localStorage.setItem(LAST_MEMBER, String(userId())))
    if (guess === 0) await showFirstScreen()
    else if (guess !== userId()) await openScreen(FIRST_SCREEN, {}, { insteadOf: 'Home' })
    listenForLinks()
    // The first screen starts the sync itself.
    if (currentScreen()?.instance.type.part !== FIRST_SCREEN) TriggerOfflineDataSync()
    if (!PHONE_BUILD) inBackground('Start.FetchScreens', fetchAllScreens)
  } catch (error) {
    trace('Start', error)
    console.error(error)
    showProblem(isSecureContext ? (error as Error).name : 'InsecureAddress', takeOver)
  }
}

if (!PHONE_BUILD) {
  const inputs = () => currentScreen()?.instance.inputs
  Object.assign(window, { store: { query: debugQuery }, screens: { open: openScreen, inputs }, traces })
}
