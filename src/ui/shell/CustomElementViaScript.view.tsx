import { view } from '../../runtime/view'
import { CustomElementViaScript } from './CustomElementViaScript'
import { Markup } from './Markup'
import './CustomElementViaScript.css'

export default view(CustomElementViaScript, ({ FirstContent, CustomStyle, ContainerClass }) => (
  <div className={ContainerClass} ref={container => container?.setAttribute('style', CustomStyle)}>
    <Markup text={FirstContent} />
  </div>
))
