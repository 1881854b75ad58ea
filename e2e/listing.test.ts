/*
 * Follows buyers and guests through a listing: gallery, favorites, price proposal, sign-in and
 * layout. A listing is reached by tapping the first result with a price, or directly by `offerId`
 * in the path. Many lookups take the last match, as covered pages can hold the same button. The
 * first test changes data, since it toggles a favorite and sends a proposal.
 */
import { type Page } from 'playwright-core'

import { PASSWORD, tap } from './harness'
import { useApp } from './useApp'

const app = useApp()
/** This account has no deal yet. */
const buyer = 'partner@example.com'

/**
 * `exact` applies to strings only. A pattern such as /zł, / still matches anywhere in the name.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })

async function drag(page: Page, [x, y]: [number, number], [toX, toY]: [number, number]) {
  await page.mouse.move(x, y)
  await page.mouse.down()
  // Moves in steps, as a finger would: from x 330 to 60, each of the six moves covers 45 pixels.
  await page.mouse.move(toX, toY, { steps: 6 })
  await page.mouse.up()
}

test('a buyer opens a listing, browses its photos, adds it to the favorites and proposes a price', async () => {
  const page = await app.open({ signedInAs: buyer, withMap: false })
  await tap(button(page, /zł, /).first())
  await tap(button(page, 'Otwórz galerię zdjęć'))
  await page.getByText(/^1 z \d+$/).waitFor()
  const isSecond = page.getByText(/^2 z \d+$/)
  // The gallery may still be opening, and ignores the first swipes.
  while (!(await isSecond.isVisible())) {
    await drag(page, [330, 420], [60, 430])
    // Lets a swipe settle before the counter is read again.
    await page.waitForTimeout(300)
  }
  // An almost vertical drag downwards closes the gallery, and the counter vanishes with it.
  await drag(page, [200, 300], [205, 620])
  await isSecond.waitFor({ state: 'hidden' })

  const heart = page.getByRole('switch', { name: 'Ulubione' }).last()
  // The listing may be a favorite already, so the test expects the opposite of what it finds.
  const wasFavorite = (await heart.getAttribute('aria-checked')) === 'true'
  await tap(heart)
  await page.getByRole('switch', { name: 'Ulubione', checked: !wasFavorite }).last().waitFor()

  await tap(button(page, 'Negocjuj cenę'))
  await page.getByLabel('Twoja propozycja').fill('300000')
  await tap(button(page, 'Wyślij'))
  await tap(button(page, 'Tak'))
  // `\s` also matches a no-break space between the digits.
  await page.getByText(/^Twoja propozycja 300\s000 PLN czeka/).waitFor()
})

test('a link to a listing asks guests to register, and offers similar listings if it is sold', async () => {
  const listing = await app.open({ path: '/?offerId=1', withMap: false })
  await tap(button(listing, 'Zarejestruj się'))
  await listing.getByRole('tab', { name: 'Profil', selected: true }).waitFor()

  const ended = await app.open({ signedInAs: buyer, path: '/?offerId=12', withMap: false })
  await ended.getByRole('heading', { name: 'Nieruchomość sprzedana' }).waitFor()
  await tap(button(ended, 'Podobne oferty'))
  await button(ended, /zł, /).first().waitFor()
})

test('a guest returns to the listing after signing in, and from there to the search', async () => {
  const page = await app.open({ withMap: false })
  await tap(button(page, /zł, /).first())
  await tap(button(page, 'Zaloguj się').last())
  await page.getByLabel('Adres e-mail').fill(buyer)
  await page.getByLabel('Hasło', { exact: true }).fill(PASSWORD)
  await tap(button(page, 'Zaloguj się').last())
  // This button belongs to the listing, so it shows that signing in has led back there.
  await button(page, 'Negocjuj cenę').waitFor()
  await tap(button(page, 'Wstecz').last())
  await page.getByRole('tab', { name: 'Radar', selected: true }).waitFor()
})

test('photo, title, place and price of a listing are visible without scrolling, also on small phones', async () => {
  for (const [width, height] of [
    [360, 640],
    [393, 852],
  ] as const) {
    const prepare = (page: Page) => page.setViewportSize({ width, height })
    const page = await app.open({ signedInAs: buyer, path: '/?offerId=36', withMap: false, prepare })
    await button(page, /^BEZ PROWIZJI/).waitFor()
    const boxOf = async (text: string | RegExp) => (await page.getByText(text).last().boundingBox())!
    // Nothing has scrolled, so the positions compare directly. If the place starts at 500 and is
    // 20 high, the price label must start below 520.
    const place = await boxOf(/^Warszawa, Wilanów/)
    expect((await boxOf('6 zdj.')).y).toBeLessThan((await boxOf(/^Przytulne mieszkanie/)).y)
    // The bottom bar must not cover the end of the page.
    expect(place.y + place.height).toBeLessThan((await boxOf(/^Cena ofertowa$/)).y)
  }
})
