import { text } from '../../model/fields'
import { Block } from '../../runtime/part'

/** Formatted content in a container that the host dresses. The dress follows the host; the content stays the first. */
export class CustomElementViaScript extends Block('Common', 'CustomElementViaScript', {
  Content: text(),
  CustomStyle: text(),
  ContainerClass: text(),
}) {
  FirstContent = this.Content
}
