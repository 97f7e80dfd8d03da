/** Measurements that the catalogue screens share. Give each a Playwright page. */

/**
 * Runs `act` in the page, and returns the milliseconds until rows are drawn with all pictures in view.
 * `act` gets `argument`. Rows that were there before do not count, unless the first row's text has changed.
 */
export const timeUntilRows = (page, act, argument) =>
  page.evaluate(
    async ([act, argument]) => {
      const rows = () => [...document.querySelectorAll('ion-content li[class*=_tile_]')]
      const [before] = rows()
      const textBefore = before?.textContent
      const isDrawn = row => {
        const image = row.querySelector('img')
        return row.getBoundingClientRect().top > innerHeight || (image?.complete && image.naturalWidth > 0)
      }
      const isDone = ([first, ...others]) =>
        first && (first !== before || first.textContent !== textBefore) && [first, ...others].every(isDrawn)
      const start = performance.now()
      await new Function(`return (${act})`)()(argument)
      while (!isDone(rows())) {
        if (performance.now() - start > 60_000) throw new Error('No rows with pictures were drawn.')
        await new Promise(requestAnimationFrame)
      }
      return performance.now() - start
    },
    [String(act), argument],
  )

/** Waits until the phone has both catalogues with their pictures. */
export async function catalogueStored(page) {
  // `waitForFunction` does not wait for the promise of an async function.
  const hasPictures = async () => (await store.query('SELECT COUNT(*) FROM LocalPerksImages'))[0][0] > 0
  while (!(await page.evaluate(hasPictures))) await page.waitForTimeout(500)
}

/** Runs in the page: taps the button with this text. */
export const tapButton = name =>
  [...document.querySelectorAll('button, ion-segment-button')].findLast(it => it.textContent === name).click()

/**
 * The longest time in milliseconds in which the page could not react while `work` ran. The probe is an urgent task, as
 * a touch is. A plain timer would also wait for the browser's queued clean-up work, which a touch overtakes.
 */
export async function longestPause(page, work) {
  await page.evaluate(() => {
    const pauses = { longest: 0, isOver: false }
    window.pauses = pauses
    let last = performance.now()
    const probe = () => {
      const now = performance.now()
      pauses.longest = Math.max(pauses.longest, now - last)
      last = now
      if (!pauses.isOver) scheduler.postTask(probe, { priority: 'user-blocking', delay: 4 })
    }
    probe()
  })
  await work()
  return page.evaluate(async () => {
    window.pauses.isOver = true
    // The last probe still has to run.
    await new Promise(resolve => setTimeout(resolve, 10))
    return window.pauses.longest
  })
}

/** Scrolls down, a fast flick's distance in each frame, until the list has this many rows. */
export const scrollIn = (page, rows) =>
  page.evaluate(async rows => {
    const scroller = await document.querySelector('ion-content').getScrollElement()
    const start = performance.now()
    while (document.querySelectorAll('ion-content li[class*=_tile_]').length < rows) {
      if (performance.now() - start > 120_000) throw new Error('The list stopped growing.')
      scroller.scrollTop += 80
      await new Promise(requestAnimationFrame)
    }
  }, rows)

/** From now on the server gets no request. Not with `page.route`, which would turn off the browser's cache. */
export async function silenceServer(page) {
  await page.unrouteAll()
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Network.enable')
  await devTools.send('Network.setBlockedURLs', { urls: ['*/screenservices/*'] })
}
