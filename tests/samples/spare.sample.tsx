/*
 * Puts blocks from the spare folder on two screens, so that they can be seen and tried in a
 * running app. The first screen holds the card blocks and the older layout, and its `More` button
 * fades to the second, which holds the blank layout and the gesture blocks. `prepare` fills the
 * tables before either opens: it sets the member, creates their row and stores two cards.
 */
import { storeCards } from '@/core/cards'
import { MemberDetailsItemRec } from '@/model/memberService'
import { setUserId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import CustomElementViaScript from '@/spare/blocks/CustomElementViaScript.view'
import { CardDetail, CardTitle_BAK_8_26_18 } from '@/spare/blocks/cards.view'
import { BottomMenuNew, Layout, LayoutBlank_bak, SyncEvents } from '@/spare/blocks/layouts.view'
import SwipeEvents from '@/spare/blocks/SwipeEvents.view'
import { IconProgress, LinkAccount, UpdateYourProfile, Z_SampleDBClick } from '@/spare/blocks/small.view'
import { LocalUserInfo } from '@/store/tables'
import { Button } from '@/ui/kit/Button'
import { PageContent, Panel } from '@/ui/kit/Page'

/** The blocks that no screen uses. Their events show as messages. */

const OlderLayout = view(Screen('Samples', 'OlderLayout'), screen => (
  <Layout>
    <PageContent>
      <h1>Spare blocks</h1>
      <IconProgress />
      <CardTitle_BAK_8_26_18 OnChangeCardItemEvent={number => screen.feedback('info', `Chosen: ${number}`)} />
      <CardDetail
        CardDetailsName="ANA REYES"
        CardDetailsCardNo="8880100012345678"
        CardDetailsPoints="1,250"
        Event1={(...values) => screen.feedback('info', values.join(', '))}
      />
      <Button onClick={() => screen.open('OlderBlankLayout' as never, {}, { transition: 'fade' })}>More</Button>
      <SyncEvents OnSyncStart={unit => screen.feedback('info', `Sync of ${unit}`)} />
      <LinkAccount />
      <CustomElementViaScript
        Content="<ol><li>Open the app</li><li>Show your card</li></ol>"
        CustomStyle="padding-left: 2rem"
        ContainerClass="html-container"
      />
    </PageContent>
  </Layout>
))

/**
 * `SwipeEvents` is told by `WidgetId` which element to watch, so the id has to match that of the
 * `div` above it. Distances are rounded because pointer positions can carry fractions.
 */
const OlderBlankLayout = view(Screen('Samples', 'OlderBlankLayout'), screen => (
  <LayoutBlank_bak OnSyncComplete={unit => screen.feedback('info', `Synced ${unit}`)}>
    <PageContent>
      <h1>More spare blocks</h1>
      <UpdateYourProfile />
      <Panel title="Tap twice">
        <Z_SampleDBClick />
      </Panel>
      <div id="swiped">
        <Panel title="Swipe">Swipe here, in any direction.</Panel>
      </div>
      <SwipeEvents
        WidgetId="swiped"
        OnDrag={(x, y) => screen.feedback('info', `Moved by ${Math.round(x)}, ${Math.round(y)}`)}
        OnSwipe={direction => screen.feedback('info', `Swiped ${direction}`)}
      />
      <BottomMenuNew ActivePage="offers" />
    </PageContent>
  </LayoutBlank_bak>
))

/**
 * The sample page opens the first key. The second must keep its name, since the `More` button
 * opens it by that text.
 */
export const screens = { OlderLayout, OlderBlankLayout }

export async function prepare() {
  setUserId(7)
  // What both cards share. They differ in number and type, so a block that lists cards has two
  // entries to choose between.
  const card = { NameOnCard: 'ANA REYES', CardStatus: '1', CardExpiry: '05/31/2031', Balance: '1,250' }
  const cards = [
    MemberDetailsItemRec({ ...card, CardType: '1', CardNumber: '8880100012345678' }),
    MemberDetailsItemRec({ ...card, CardType: '2', CardNumber: '8880200087654321' }),
  ]
  // The row's `Id` repeats the member number set above, `PrimaryCard` names the first of the two
  // cards, and the email address is the one that `storeCards` receives. Change these together, or
  // the member and the cards no longer belong to each other.
  await LocalUserInfo.Create({ Id: 7, Email: 'ana@example.com', PrimaryCard: '8880100012345678' })
  await storeCards(cards, 'ana@example.com')
}
