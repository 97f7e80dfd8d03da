import { view } from '@/runtime/view'
import { CustomElementViaScript } from './CustomElementViaScript'
import styles from './CustomElementViaScript.module.css'
import { Markup } from './Markup'

export default view(CustomElementViaScript, ({ FirstContent, CustomStyle, ContainerClass }) => (
  <div
    className={ContainerClass === 'html-container' ? styles.htmlContainer : ContainerClass}
    ref={container => container?.setAttribute('style', CustomStyle)}
  >
    <Markup text={FirstContent} />
  </div>
))
