/*
 * Checks that the map, the cards, the favorites and the search filters agree on the listings they
 * show. Cards are found by the price in their label, and that price also identifies a listing
 * across pages. Just the first test loads the real map, and it repeats its gestures until the
 * marker responds; the others open the app with `withMap: false`.
 */
import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

const cards = (page: Page) => page.getByRole('button', { name: /zł, / })
/**
 * Cuts the price out of the label: "Flat, 450 000 zł, Kraków" gives " 450 000 zł", with the
 * leading space. Without a price the result is undefined.
 */
const priceOf = async (page: Page) =>
  /[\d\s]+ zł/.exec((await cards(page).first().getAttribute('aria-label')) ?? '')?.[0]

/** Swipes the row of cards with the mouse. */
async function turnPage(page: Page) {
  // The card supplies only the height of the swipe. Its horizontal path is fixed, 200 pixels to
  // the left.
  const box = (await cards(page).first().boundingBox())!
  const y = box.y + box.height / 2
  await page.mouse.move(300, y)
  await page.mouse.down()
  await page.mouse.move(100, y, { steps: 5 })
  await page.mouse.up()
}

test('swiping the cards moves the map to the listing, whose marker shows the price when tapped', async () => {
  const page = await app.open()
  await cards(page).first().waitFor()
  // Matches short prices such as "450k" or "1.2M", but not the full ones on the cards.
  const callout = page.getByText(/^\d+(\.\d)?[kM]$/)
  // The map may fly to the user first, and is slow without a GPU.
  while (!(await callout.isVisible())) {
    await turnPage(page)
    // A click before the map has arrived misses the marker, which costs just another round.
    await page.waitForTimeout(1500)
    // The card's marker is in the middle of the screen, with its tip on the location.
    await page.mouse.click(196, 410)
    await page.waitForTimeout(200)
  }
})

test('a favorite appears in the list of favorites, and its card opens the listing', async () => {
  const page = await app.open({ signedInAs: 'nowy@example.com', withMap: false })
  await cards(page).first().waitFor()
  const price = await priceOf(page)
  await tap(page.getByRole('switch', { name: 'Ulubione' }).first())
  await tap(page.getByRole('tab', { name: 'Moje' }))
  await tap(page.getByRole('tab', { name: 'Ulubione' }))
  // The price must not be read before a checked favorite is there.
  await page.getByRole('switch', { name: 'Ulubione', checked: true }).first().waitFor()
  expect(await priceOf(page)).toBe(price)

  await tap(cards(page).first())
  await page.getByRole('button', { name: 'Wstecz' }).waitFor()
})

test('map and gallery show as many listings as the search filters have announced', async () => {
  const page = await app.open({ withMap: false })
  await cards(page).first().waitFor()
  await tap(page.getByRole('button', { name: 'Wyszukiwanie rozszerzone' }))
  await tap(page.getByRole('radio', { name: 'Najem' }))
  await tap(page.getByRole('button', { name: /Dodatkowe parametry/ }))
  const city = page.getByRole('button', { name: /^Kraków/ })
  await tap(city)
  // The first number in the city's text, such as "12", must return in the button and in both
  // views.
  const count = /\d+/.exec((await city.textContent()) ?? '')?.[0]
  await tap(page.getByRole('button', { name: `Zastosuj filtry (${count})` }))
  await page.getByText(new RegExp(`^${count} ofert.* · Wynajem · Kraków`)).waitFor()
  await tap(page.getByRole('tab', { name: 'Galeria' }))
  await page.getByText(new RegExp(`^${count} ofert.* w wybranych filtrach`)).waitFor()
})

test('the map offers a retry if the service is unreachable', async () => {
  app.expectErrors(/ERR_FAILED/)
  const page = await app.open({ withMap: false, prepare: page => page.route('**/api/**', route => route.abort()) })
  const retry = page.getByRole('button', { name: 'Spróbuj ponownie' })
  await retry.waitFor()
  // Must precede the tap, or the retry would be aborted as well. The pattern has to equal the one
  // given to `route`.
  await page.unroute('**/api/**')
  await tap(retry)
  await cards(page).first().waitFor()
})
