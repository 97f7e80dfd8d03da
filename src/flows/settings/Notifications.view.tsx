/*
 * Draws one switch for each entry of a fixed list, inside a wrapper that follows the loading of
 * the stored choice. Nothing is kept here: a switch is on when the screen's `Codes` include its
 * code, and a change goes back to the screen as the code with the new state.
 */
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import { Rows } from '@/ui/kit/Rows'
import { Switch } from '@/ui/kit/Switch'
import { Notifications } from './Notifications'
import styles from './Notifications.module.css'

/**
 * The order here is the order on the page. A stored choice of '01;04' turns on the first and the
 * last switch.
 */
const SWITCHES = [
  { code: '01', text: 'Reminders on this phone', note: 'The next two work only while this is on.' },
  { code: '02', text: 'Saved coupons about to expire' },
  { code: '03', text: 'Coupons and offers near you' },
  { code: '04', text: 'News and promotions' },
]

export default view(Notifications, screen => (
  <Page>
    <Heading title="Notifications">Choose what we may send to this phone. Each change is saved at once.</Heading>
    <Fetched query={screen.Notifications}>
      <Rows>
        {SWITCHES.map(({ code, text, note }) => (
          <Switch key={code} value={screen.Codes.includes(code)} onChange={isOn => screen.OnSwitch(code, isOn)}>
            {text}
            {note && <small className={styles.note}>{note}</small>}
          </Switch>
        ))}
      </Rows>
    </Fetched>
  </Page>
))
