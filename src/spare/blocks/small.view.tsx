/*
 * Pairs the four small block classes with their markup by passing each one to `view` together with
 * a render function. Two of the functions take no block and give fixed output. The other two
 * receive the block and hand one of its methods to a button, so the click or double click is
 * answered in the class.
 */
import { view } from '@/runtime/view'
import { Button, IconButton } from '@/ui/kit/Button'
import { Icon } from '@/ui/kit/Icon'
import { cardOutline, checkmarkCircleOutline, keypadOutline, person, personOutline } from '@/ui/kit/icons'
import { Panel } from '@/ui/kit/Page'
import styles from './blocks.module.css'
import * as blocks from './small'

export const IconProgress = view(blocks.IconProgress, () => (
  <div className={styles.steps} role="img" aria-label="Step 1 of 4">
    <Icon icon={personOutline} />
    <Icon icon={keypadOutline} />
    <Icon icon={cardOutline} />
    <Icon icon={checkmarkCircleOutline} />
  </div>
))

export const LinkAccount = view(blocks.LinkAccount, () => null)

export const UpdateYourProfile = view(blocks.UpdateYourProfile, block => (
  <Panel title="Update your profile">
    <Button onClick={block.SubmitOnClick}>Submit</Button>
  </Panel>
))

export const Z_SampleDBClick = view(blocks.Z_SampleDBClick, block => (
  <div className={styles.centred}>
    <IconButton icon={person} label="User" onDoubleClick={block.OnDoubleclick} />
  </div>
))
