import { text } from '../../model/fields'
import { shownScreen } from '../../runtime/navigation'
import { Block } from '../../runtime/part'
import { onSideDrag } from './sideDrag'

/** The screens of the tab bar: they have the menu, all others the way back. */
const MAIN = ['Home', 'UnverifiedHome', 'PerksHomepage', 'Coupons', 'CardDetails']

/** The control at the start of a header: opens the side menu, or goes back. `MenuAction` is Auto, Back or Hidden. */
export class MenuIcon extends Block('Common', 'MenuIcon', { MenuAction: text('Auto') }) {
  private readonly isMain = MAIN.includes(shownScreen()?.life.type.part ?? '')
  /** How far the menu is out: 0 shut, 1 open. */
  Out = 0

  get IsBack() {
    return this.MenuAction === 'Back' || (this.MenuAction === 'Auto' && !this.isMain)
  }

  /** A finger from the screen's side does what a tap would. */
  override OnReady() {
    if (this.MenuAction === 'Hidden') return
    const goBack = (out: number) => out > 0.25 && this.back()
    const settle = (out: number) => (out > 0.5 ? this.ShowMenu() : this.HideMenu())
    this.whileHere(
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
