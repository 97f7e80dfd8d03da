import { workerEngine } from './store/client'

/** The entry. The database takes longest to open, so its worker is started before the rest of the app is loaded. */

const TAKE_OVER = 'tavo.takeOver'
const mode = sessionStorage.getItem(TAKE_OVER) ? 'take over' : 'wait'
sessionStorage.removeItem(TAKE_OVER)

function takeOver(): void {
  sessionStorage.setItem(TAKE_OVER, 'yes')
  location.reload()
}

const app = import('./start')
const engine = workerEngine(mode, async why => (await app).showProblem(why, takeOver))
// `start` handles a failure, but it may not be loaded yet.
engine.catch(() => {})
app
  .then(({ start }) => start(engine, takeOver))
  .catch(error => {
    console.error(error)
    // Without the app's code, the start picture is all that can say so.
    document.getElementById('loaded')?.remove()
    const caption = document.querySelector('.splash p') as HTMLElement
    caption.textContent = 'TAVO could not be loaded. Please check your internet connection, and open it again.'
  })
