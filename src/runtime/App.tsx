import { observer } from 'mobx-react-lite'
import { Component, type ReactNode, useEffect } from 'react'
import { trace } from './errors'
import { dismissFeedback, isBusy, shownFeedback } from './feedback'
import { Waiting } from './Layer'
import { shownScreen } from './navigation'
import { ScreenContent } from './view'

const Screen = observer(() => {
  const shown = shownScreen()
  return shown ? <ScreenContent key={shown.id} life={shown.life} draw={shown.draw as never} /> : null
})

/** A message stays long enough to be read, and goes at a tap. */
const FeedbackLine = observer(() => {
  const shown = shownFeedback()
  useEffect(() => {
    if (!shown) return
    const timer = setTimeout(() => dismissFeedback(shown.id), 3000 + shown.text.length * 50)
    return () => clearTimeout(timer)
  }, [shown])
  return (
    <div className="feedback" aria-live={shown?.kind === 'error' ? 'assertive' : 'polite'}>
      {shown && (
        <button key={shown.id} type="button" className={`feedback-message ${shown.kind}`} onClick={() => dismissFeedback(shown.id)}>
          {shown.text}
        </button>
      )}
    </div>
  )
})

const Busy = observer(() => (isBusy() ? <Waiting /> : null))

/** What stands where the app cannot go on by itself. */
export function Notice({ title, text, action, onAction }: { title: string; text?: string; action: string; onAction: () => void }) {
  return (
    <main className="notice">
      <h1>{title}</h1>
      {text && <p>{text}</p>}
      <button type="button" className="primary" onClick={onAction}>
        {action}
      </button>
    </main>
  )
}

class ErrorPage extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false }
  static getDerivedStateFromError = () => ({ failed: true })
  override componentDidCatch(error: unknown) {
    trace('Drawing', error)
  }
  override render() {
    if (!this.state.failed) return this.props.children
    return <Notice title="There was an error processing your request." action="Reload" onAction={() => location.reload()} />
  }
}

export const App = () => (
  <ErrorPage>
    <div className="screen">
      <Screen />
    </div>
    <FeedbackLine />
    <Busy />
  </ErrorPage>
)
