import { catalogueStored, silenceServer } from '../timing.mjs'

/** These run in the page. Each returns the time since the start of the load once everything in view is drawn. */
function homeDrawn() {
  const tabBar = document.querySelector('nav')?.getBoundingClientRect()
  const inView = ({ top, left }) => top < tabBar.top && left < innerWidth
  const boxes = [...document.querySelectorAll('[class*=_picture_]')].filter(box => inView(box.getBoundingClientRect()))
  const isDrawn = box => box.firstChild?.complete && box.firstChild.naturalWidth > 0
  return document.querySelectorAll('ion-content section').length === 3 && boxes.every(isDrawn) && performance.now()
}
/** Runs in the page: removes the copy of the last run, so that Home has to wait for the database's own rows. */
const removeCopy = async () => (await navigator.storage.getDirectory()).removeEntry('previews').catch(() => {})
const bareDrawn = () => [...document.images].filter(image => image.complete && image.naturalWidth > 0).length === 5 && performance.now()

export default async function home({ address, memberPage, median, print }) {
  const page = await memberPage()
  await page.waitForFunction(homeDrawn)
  await catalogueStored(page)
  await silenceServer(page)
  // The member puts the phone away, and the database finishes its writing.
  await page.waitForTimeout(3000)

  const load = async (path, drawn) => {
    await page.goto('about:blank')
    await page.goto(address + path)
    return (await page.waitForFunction(drawn)).jsonValue()
  }
  const times = { app: [], bare: [], database: [] }
  for (let run = 0; run < 15; run++) {
    times.bare.push(await load('/bench/bareHome.html', bareDrawn))
    times.app.push(await load('/', homeDrawn))
  }
  for (let run = 0; run < 5; run++) {
    await load('/bench/bareHome.html', bareDrawn)
    await page.evaluate(removeCopy)
    times.database.push(await load('/', homeDrawn))
  }
  const [app, bare] = [median(times.app), median(times.bare)]
  print(
    `a returning member’s Home from the copy of the last run (${app.toFixed(0)} ms), against a bare page (${bare.toFixed(0)} ms)`,
    app / bare,
    1.5,
    '×',
  )
  print('the same from the database’s own rows', median(times.database), undefined, 'ms')
}
