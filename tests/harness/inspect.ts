import { createRequire } from 'node:module'
import type { AxeResults } from 'axe-core'
import type { Page } from 'playwright-core'

/** What every screen must be like, whatever it shows. Each check returns its findings as texts. */

const PHONE = { width: 390, height: 844 }

const nextFrames = (page: Page) => page.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))))

/** Waits until nothing is loading or moving any more. It fails for a screen that stays blank or waits for ever. */
export async function atRest(page: Page): Promise<void> {
  const isAtRest = () =>
    (document.querySelector('#app ion-content')?.textContent.trim() || document.querySelector('#app iframe')) &&
    // A list that can grow ends in a spinner, far below.
    ![...document.querySelectorAll('[class*=_spinner_]')].some(
      it => it.checkVisibility() && it.getBoundingClientRect().top < innerHeight,
    ) &&
    document.getAnimations().every(({ effect, playState }) => playState !== 'running' || effect?.getTiming().iterations === Infinity)
  // Twice, because a screen often starts to wait right after it is first drawn.
  await page.waitForFunction(isAtRest)
  await nextFrames(page)
  await page.waitForFunction(isAtRest)
}

/** Runs in the page. Finds texts and controls that reach over the side of the window, or of a box that cuts them off. */
function sticksOut(): string[] {
  const SIDEWAYS = '.swiper, ion-segment'
  const visibleEdges = (element: Element) => {
    let [left, right] = [0, innerWidth]
    for (let box: Element | null = element; box; box = box.parentElement) {
      const { overflowX, textOverflow, clipPath } = getComputedStyle(box)
      // These scroll sideways, end in "…" or are hidden on purpose.
      if (box.matches(SIDEWAYS) || /auto|scroll/.test(overflowX) || textOverflow === 'ellipsis' || clipPath !== 'none') {
        if (box.scrollWidth > box.clientWidth + 1 && box.matches('dialog, dialog > *')) break
        if (box.scrollWidth > box.clientWidth + 1 || clipPath !== 'none' || box.matches(SIDEWAYS)) return undefined
      }
      if (overflowX === 'visible') continue
      const edges = box.getBoundingClientRect()
      ;[left, right] = [Math.max(left, edges.left), Math.min(right, edges.right)]
    }
    return { left, right }
  }
  const extent = (element: Element) => {
    if (element.matches('button, input, select, textarea')) return element.getBoundingClientRect()
    const range = document.createRange()
    range.selectNodeContents(element)
    return range.getBoundingClientRect()
  }
  const hasText = (element: Element) => [...element.childNodes].some(node => node instanceof Text && node.data.trim())
  return [...document.querySelectorAll('#app *, dialog *')]
    .filter(element => (hasText(element) || element.matches('button, input, select, textarea')) && !element.closest('svg, select *'))
    .filter(element => element.checkVisibility({ visibilityProperty: true, opacityProperty: true }))
    .filter(element => {
      const [edges, { left, right, width }] = [visibleEdges(element), extent(element)]
      return edges && width > 1 && (left < edges.left - 1 || right > edges.right + 1)
    })
    .map(element => `<${element.localName}> "${element.textContent.slice(0, 40)}"`)
}

export async function overflows(page: Page): Promise<string[]> {
  const measure = async (condition: string, width: number, fontSize: string) => {
    await page.setViewportSize({ ...PHONE, width })
    await page.evaluate(size => document.documentElement.style.setProperty('font-size', size), fontSize)
    await nextFrames(page)
    return (await page.evaluate(sticksOut)).map(found => `${condition}: ${found}`)
  }
  return [
    ...(await measure('at 320 px', 320, '')),
    ...(await measure('with 200 % text', PHONE.width, '200%')),
    ...(await measure('at 390 px', PHONE.width, '')),
  ]
}

/** Finds the fixed controls and headings that a phone's notch or home bar would cover. */
export async function underTheNotch(page: Page): Promise<string[]> {
  const insets = { top: 47, bottom: 34 }
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets })
  await nextFrames(page)
  const covered = await page.evaluate(
    ({ top, bottom }) =>
      [...document.querySelectorAll('#app :is(button, h1, iframe)')]
        .filter(element => {
          const box = element.getBoundingClientRect()
          const scrolls = element.closest('ion-content') !== null
          return box.height > 1 && (scrolls ? box.top >= 0 && box.top < top : box.top < top || box.bottom > innerHeight - bottom + 1)
        })
        .map(element => `under the notch: <${element.localName}> "${element.textContent.slice(0, 40)}"`),
    insets,
  )
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: {} })
  await devTools.detach()
  return covered
}

export async function accessibilityFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window)))
    await page.addScriptTag({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') })
  const { violations }: AxeResults = await page.evaluate(() =>
    Reflect.get(window, 'axe').run({ resultTypes: ['violations'], iframes: false }),
  )
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html, any }) => `${id}: ${html.slice(0, 120)} ${any[0]?.message ?? ''}`))
}
