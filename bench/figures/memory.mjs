const TABS = ['Perks', 'Coupons', 'Account', 'Home']

export default async function memory({ memberPage, print }) {
  const page = await memberPage()
  await page.evaluate(() => store.query("INSERT INTO LocalAppTutorial (Description) VALUES ('ACCOUNT'), ('COUPONS'), ('OFFERS')"))
  const devTools = await page.context().newCDPSession(page)
  async function heapAfter(changes) {
    for (let change = 0; change < changes; change++) {
      const name = TABS[change % TABS.length]
      // Through the DOM, because Playwright's own element handles would keep old screens alive.
      await page.evaluate(name => [...document.querySelectorAll('nav button')].find(tab => tab.textContent === name).click(), name)
      await page.waitForFunction(name => document.querySelector('nav [aria-current]')?.textContent === name, name)
    }
    await page.waitForFunction(() => document.querySelectorAll('ion-content section img').length > 5)
    await devTools.send('HeapProfiler.collectGarbage')
    return (await devTools.send('Runtime.getHeapUsage')).usedSize / 1e6
  }
  const early = await heapAfter(20)
  const late = await heapAfter(180)
  print(`memory after 200 changes of screen (${late.toFixed(1)} MB) against after 20 (${early.toFixed(1)} MB)`, late / early, 1.2, '×')
}
