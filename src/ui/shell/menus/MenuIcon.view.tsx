import { view } from '@/runtime/view'
import { IconButton } from '@/ui/kit/Button'
import { BackButton } from '@/ui/kit/Frame'
import { menuOutline } from '@/ui/kit/icons'
import { Menu } from './Menu'
import { MenuIcon } from './MenuIcon'

export default view(MenuIcon, icon => {
  if (icon.MenuAction === 'Hidden') return null
  if (icon.IsBack) return <BackButton />
  return (
    <>
      <IconButton icon={menuOutline} label="Menu" onClick={icon.ShowMenu} />
      {icon.Out > 0 && <Menu out={icon.Out} onClose={icon.HideMenu} />}
    </>
  )
})
