/*
 * Draws the last moment of loading: the bar is full from the start, and `Splash` opens the next
 * address once ready.
 */
import { view } from '@/runtime/view'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import LayoutBlank from '@/ui/shell/layout/LayoutBlank.view'
import { Splash } from './Splash'
import styles from './Splash.module.css'

export default view(Splash, () => (
  <LayoutBlank>
    <div className="splash" role="status">
      <h1>
        <Wordmark className={styles.logo} />
      </h1>
      <p>LOADING</p>
      <progress max={1} value={1} aria-label="Loading" />
    </div>
  </LayoutBlank>
))
