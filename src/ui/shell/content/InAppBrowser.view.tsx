import { view } from '@/runtime/view'
import { IconButton } from '@/ui/kit/Button'
import { closeOutline } from '@/ui/kit/icons'
import { Notice } from '@/ui/kit/States'
import { Loading } from '@/ui/kit/Waiting'
import { InAppBrowser } from './InAppBrowser'
import styles from './InAppBrowser.module.css'

/** The page may run scripts and forms, but may not navigate the app's own window. */
const ALLOWED = 'allow-scripts allow-same-origin allow-forms allow-modals allow-popups'

export default view(InAppBrowser, browser => {
  if (browser.State === 'closed' || browser.State === 'native') return <Loading />
  if (browser.State === 'refused') return <Notice title="This page cannot be opened." action="Back" onAction={browser.Close} />
  const { host } = new URL(browser.Address)
  return (
    <div className={styles.inAppBrowser}>
      <header>
        <span>{host}</span>
        <IconButton icon={closeOutline} label="Close the page" onClick={browser.Close} />
      </header>
      {browser.State === 'loading' && <Loading className={styles.spinner} />}
      <iframe src={browser.Url} title={host} sandbox={ALLOWED} onLoad={event => browser.OnLoad(event.currentTarget)} />
    </div>
  )
})
