import { text } from '@/model/fields'
import { currentScreen } from '@/runtime/navigation'
import { Block } from '@/runtime/part'
import { onSideDrag } from './sideDrag'

/** These screens show the menu button. All others show the back button. */
const MAIN = ['Home', 'UnverifiedHome', 'PerksHomepage', 'Coupons', 'CardDetails']

/** The control at the start of a header: opens the side menu, or goes back. `MenuAction` is Auto, Back or Hidden. */
export class MenuIcon extends Block('Common', 'MenuIcon', { MenuAction: text('Auto') }) {
  private readonly isMain = MAIN.includes(currentScreen()?.instance.type.part ?? '')
  /** How far the menu is open: 0 closed, 1 open. */
  Out = 0

  get IsBack() {
    return this.MenuAction === 'Back' || (this.MenuAction === 'Auto' && !this.isMain)
  }

  /** A swipe from the left edge does the same as a tap. */
  override OnReady() {
    if (this.MenuAction === 'Hidden') return
    const goBack = (out: number) => out > 0.25 && this.back()
    const settle = (out: number) => (out > 0.5 ? this.ShowMenu() : this.HideMenu())
    this.onLeave(
      onSideDrag({
        from: () => this.Out,
        move: out => {
          if (!this.IsBack) this.Out = out
        },
        release: out => (this.IsBack ? goBack(out) : settle(out)),
      }),
    )
  }

  ShowMenu() {
    this.Out = 1
  }

  HideMenu() {
    this.Out = 0
  }
}
