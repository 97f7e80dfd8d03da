import type { SocialNetwork } from '@/device/services'
import styles from './accounts.module.css'

export interface SocialAccount {
  readonly id: string
  readonly name: string
  readonly email: string
}

/** The accounts on the simulated phone: those of the sample members, and one that no member has linked. */
const accounts = ['Ana', 'Ben', 'Carla', 'Dan', 'Eva', 'Nobody'].map(
  (name): SocialAccount => ({ id: name, name, email: `${name.toLowerCase()}@example.com` }),
)

function button(text: string, value = ''): HTMLButtonElement {
  const made = document.createElement('button')
  made.textContent = text
  made.value = value
  return made
}

/** Simulates a social network's account chooser. Escape and the last button cancel. */
export function chooseAccount(network: SocialNetwork): Promise<SocialAccount | undefined> {
  const window = document.createElement('dialog')
  const form = document.createElement('form')
  const title = document.createElement('h2')
  window.className = styles.accounts as string
  window.ariaLabel = title.textContent = `Choose a ${network} account`
  form.method = 'dialog'
  form.append(title, ...accounts.map(({ email }) => button(email, email)), button('Cancel'))
  window.append(form)
  document.body.append(window)
  window.showModal()
  return new Promise(resolve => {
    window.onclose = () => {
      window.remove()
      resolve(accounts.find(({ email }) => email === window.returnValue))
    }
  })
}
