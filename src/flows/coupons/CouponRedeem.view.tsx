/*
 * Draws the claim of one coupon at the cashier: first a form for the amount spent, then a
 * confirmation with the time it was first shown. `ClaimSuccess` on the screen object picks between
 * the two, so the form is gone once the confirmation is up. The coupon's summary stays below both.
 * A guest who submits gets the pull-up prompt, which is drawn beside the page content and opened
 * by the screen's state.
 */
import { showDateAndTime } from '@/runtime/clock'
import { bind, view } from '@/runtime/view'
import { InputMask } from '@/ui/forms/masks'
import { Button } from '@/ui/kit/Button'
import { Form } from '@/ui/kit/Form'
import { BackButton } from '@/ui/kit/Frame'
import { PageContent, Panel } from '@/ui/kit/Page'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import { SuccessState } from '@/ui/kit/States'
import { TextField } from '@/ui/kit/TextField'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import BottomMenu from '@/ui/shell/menus/BottomMenu.view'
import PullupPrompt from '@/ui/shell/popups/PullupPrompt.view'
import CouponPicture from './CouponPicture.view'
import { CouponRedeem } from './CouponRedeem'
import styles from './CouponRedeem.module.css'

/**
 * Made once for the module, so a redraw while the member types does not create another mask.
 */
const AMOUNT = InputMask('000,000.00')

/**
 * Draws nothing while there is neither a fetched nor a stored coupon. The notice gives way to the
 * confirmation, because `isAlreadyClaimed` is false as long as `ClaimSuccess` is true.
 */
const Summary = ({ coupon, isAlreadyClaimed }: Pick<CouponRedeem, 'coupon' | 'isAlreadyClaimed'>) =>
  coupon && (
    <Panel className={styles.summary}>
      <CouponPicture CouponId={coupon.COUPON_ID} className={styles.picture} />
      <p>
        <b>{coupon.TITLE}</b>
        <small>{coupon.MECHANICS}</small>
        {isAlreadyClaimed && <strong>You have already claimed this coupon.</strong>}
      </p>
    </Panel>
  )

export default view(CouponRedeem, screen => (
  <Baseframe_Layout
    headerLeft={<BackButton onClick={screen.OnClickBack} />}
    title="Redeem coupon"
    bottom={<BottomMenu ActivePage="coupons" />}
  >
    <PageContent>
      {screen.ClaimSuccess ? (
        <>
          <SuccessState title="Congratulations!" text="Present this message to the cashier to redeem your reward." />
          <Rows>
            <ValueRow label="Claimed">{showDateAndTime(screen.shownAt)}</ValueRow>
          </Rows>
        </>
      ) : (
        <Form className={styles.form} onSubmit={screen.OnClickSubmit}>
          <TextField
            label="PLEASE ENTER THE TRANSACTION AMOUNT"
            placeholder="Enter transaction amount"
            inputMode="numeric"
            required
            mask={AMOUNT}
            {...bind(screen, 'TransactionAmount')}
          />
          <Button type="submit">SUBMIT</Button>
        </Form>
      )}
      <Summary coupon={screen.coupon} isAlreadyClaimed={screen.isAlreadyClaimed} />
    </PageContent>
    <PullupPrompt isShow={screen.PullupPrompt.Display} OnClosePullupEvent={screen.ClosePullupPrompt} />
  </Baseframe_Layout>
))
