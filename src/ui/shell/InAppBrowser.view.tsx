import { IonIcon } from '@ionic/react'
import { closeOutline } from 'ionicons/icons'
import { view } from '../../runtime/view'
import { InAppBrowser } from './InAppBrowser'
import './InAppBrowser.css'

/** A page may do what pages do, but not take the app's place. */
const ALLOWED = 'allow-scripts allow-same-origin allow-forms allow-modals allow-popups'

export default view(InAppBrowser, browser => {
  if (browser.State === 'closed') return null
  if (browser.State === 'refused') {
    return (
      <div className="notice">
        <p>This page cannot be opened.</p>
        <button type="button" className="primary" onClick={browser.Close}>
          Back
        </button>
      </div>
    )
  }
  const { host } = new URL(browser.Address)
  return (
    <div className="in-app-browser">
      <header>
        <button type="button" className="icon" aria-label="Close the page" onClick={browser.Close}>
          <IonIcon icon={closeOutline} />
        </button>
        <span>{host}</span>
      </header>
      {browser.State === 'loading' && <span className="spinner" />}
      <iframe src={browser.Url} title={host} sandbox={ALLOWED} onLoad={event => browser.OnLoad(event.currentTarget)} />
    </div>
  )
})
