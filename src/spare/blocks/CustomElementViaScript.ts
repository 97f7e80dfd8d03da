import { text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** Markup in a container that the host styles. The style follows the host's changes; the content stays as first given. */
export class CustomElementViaScript extends Block('Common', 'CustomElementViaScript', {
  Content: text(),
  CustomStyle: text(),
  ContainerClass: text(),
}) {
  FirstContent = this.Content
}
