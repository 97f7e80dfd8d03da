import { view } from '@/runtime/view'
import { Markup } from '@/ui/shell/content/Markup'
import { CustomElementViaScript } from './CustomElementViaScript'
import styles from './CustomElementViaScript.module.css'

export default view(CustomElementViaScript, ({ FirstContent, CustomStyle, ContainerClass }) => (
  <div
    className={ContainerClass === 'html-container' ? styles.htmlContainer : ContainerClass}
    ref={container => container?.setAttribute('style', CustomStyle)}
  >
    <Markup text={FirstContent} />
  </div>
))
