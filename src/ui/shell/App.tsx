import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Component, useEffect } from 'react'
import { trace } from '@/runtime/errors'
import { currentFeedback, dismissFeedback, isBusy } from '@/runtime/feedback'
import { currentScreen } from '@/runtime/navigation'
import { after } from '@/runtime/timers'
import { PartView } from '@/runtime/view'
import { classes } from '@/ui/kit/classes'
import { Notice } from '@/ui/kit/States'
import { WaitingOverlay } from '@/ui/kit/Waiting'
import styles from './App.module.css'
import { ScreenPopup } from './popups/ScreenPopup'
import { guardTaps } from './taps'

const TRANSITIONS = { fade: styles.fade, slide: styles.slide }

const CurrentScreen = observer(() => {
  const screen = currentScreen()
  if (!screen) return null
  return (
    <div className={classes(styles.screen, screen.transition && TRANSITIONS[screen.transition])}>
      <PartView key={screen.id} instance={screen.instance} draw={screen.draw}>
        <ScreenPopup screen={screen.instance} />
      </PartView>
    </div>
  )
})

const KINDS = { info: undefined, success: styles.success, warning: styles.warning, error: styles.error }

/** A message stays long enough to be read. A tap removes it. */
const FeedbackLine = observer(() => {
  const message = currentFeedback()
  useEffect(() => message && after(3000 + message.text.length * 50, () => dismissFeedback(message.id)), [message])
  return (
    <div className={styles.feedback} aria-live={message?.kind === 'error' ? 'assertive' : 'polite'}>
      {message && (
        <button
          key={message.id}
          type="button"
          className={classes(styles.feedbackMessage, KINDS[message.kind])}
          onClick={() => dismissFeedback(message.id)}
        >
          {message.text}
        </button>
      )}
    </div>
  )
})

const Busy = observer(() => isBusy() && <WaitingOverlay />)

export const ErrorPage = () => (
  <Notice title="There was an error processing your request." action="Reload" onAction={() => location.reload()} />
)

class ErrorBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false }
  static getDerivedStateFromError = () => ({ failed: true })
  override componentDidCatch(error: unknown) {
    trace('Drawing', error)
  }
  override render() {
    return this.state.failed ? <ErrorPage /> : this.props.children
  }
}

/** The current screen, and what can lie over it. */
export function App() {
  useEffect(() => guardTaps(document.getElementById('app') as HTMLElement), [])
  return (
    <ErrorBoundary>
      <CurrentScreen />
      <FeedbackLine />
      <Busy />
    </ErrorBoundary>
  )
}
