/*
 * Adds two overlays to the shared list layout: the full-screen barcode and the prompt for guests.
 * The cards in the layout report a tap through the two handlers, these set the state of the
 * screen, and the overlays are drawn from it.
 */
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { Layer } from '@/ui/kit/Layer'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import PullupPrompt from '@/ui/shell/popups/PullupPrompt.view'
import styles from './Barcode.module.css'
import BarcodeGenerator from './BarcodeGenerator.view'
import { Coupons } from './Coupons'
import { ListLayout } from './ListLayout'

/**
 * The digits stand below the bars, so they can be read out if scanning fails. The Android back
 * button closes this layer just as the Close button does.
 */
const FullScreenBarcode = ({ barcode, onClose }: { barcode: string; onClose: () => unknown }) => (
  <Layer label="Barcode" className={styles.fullScreen}>
    <div className={styles.turned}>
      <BarcodeGenerator BarcodeValue={barcode} BarcodeHeight={44} />
      <p className={styles.digits}>{barcode}</p>
    </div>
    <Button kind="secondary" className={styles.close} data-closes onClick={onClose}>
      Close
    </Button>
    <AndroidBackButton_Press onBackKeyDown_Event={onClose} />
  </Layer>
)

/**
 * The prompt stays mounted and is switched by `isShow`, so its back button listener is mounted
 * separately, just while the prompt is open.
 */
export default view(Coupons, screen => (
  <ListLayout screen={screen} onBarcode={screen.OnDisplayFSBarcodeHandler} onGuest={screen.OnDisplayPullupPromptHandler}>
    {screen.FSBarcode.Show && <FullScreenBarcode barcode={screen.FSBarcode.Barcode} onClose={screen.CloseFSBarcode} />}
    <PullupPrompt isShow={screen.PullupPrompt.Display} OnClosePullupEvent={screen.ClosePullupPrompt} />
    {screen.PullupPrompt.Display && <AndroidBackButton_Press onBackKeyDown_Event={screen.ClosePullupPrompt} />}
  </ListLayout>
))
