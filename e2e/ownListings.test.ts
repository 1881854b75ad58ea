/*
 * Covers what owners do with their listings: edit the price, add a note, withdraw and republish,
 * replace photos, import by link and use the wheel columns. `press` and `openTab` act on the
 * topmost match, so the order of the calls mirrors the dialogs as they open and close. The photo
 * test also reads the database of the service, because the screen alone can't prove that nothing
 * was lost.
 */
import { type Page } from 'playwright-core'

import { tap } from './harness'
import { makePhoto, pickPhotos } from './photos'
import { useApp } from './useApp'

const app = useApp()

/** The last match, because pages below a dialog keep their buttons. */
const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())

const openTab = (page: Page, name: string | RegExp) => tap(page.getByRole('tab', { name, exact: true }).last())

async function openProfile() {
  const page = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  await openTab(page, /^Profil/)
  return page
}

test('an owner changes the price of a listing, saves a note, and withdraws and republishes it', async () => {
  const page = await openProfile()
  await press(page, /^Zarządzaj ogłoszeniami/)
  const listing = page.getByRole('button', { name: 'Zarządzaj: Wygodne mieszkanie, 3 pokoje' })
  await tap(listing)
  await press(page, /^Edytuj/)
  await page.getByLabel('Cena ofertowa (PLN)').fill('761000')
  await page.getByText('1 zmiana do zapisania').waitFor()
  await press(page, 'Anuluj')
  // Cancelling with an unsaved change asks first. Going on with the edit must keep the new price,
  // which is saved next.
  await press(page, 'Edytuj dalej')
  await press(page, 'Zapisz')
  await press(page, 'OK')

  await press(page, /^Komentarze/)
  await page.getByPlaceholder(/^Dodaj notatkę/).fill('Klucze u sąsiadki.')
  await press(page, 'Zapisz komentarz')
  await press(page, 'OK')
  // The hidden sheet has such a button, too.
  await tap(page.getByRole('button', { name: 'Wstecz' }).first())

  await press(page, /^Wycofaj/)
  // The exact name matches the button that confirms, whereas the pattern above accepts any name
  // that begins with this word.
  await press(page, 'Wycofaj')
  await press(page, 'OK')
  await tap(listing)
  await press(page, 'Wystaw ponownie na rynek')
  await press(page, 'OK')
  await page.getByRole('tab', { name: 'Aktywne', selected: true }).waitFor()
  await listing.waitFor()

  await press(page, 'Zamknij')
  await openTab(page, 'Moje')
  await page
    .getByRole('button', { name: /761\s000 zł/ })
    .first()
    .waitFor()
})

test('replacing photos loses none if the upload fails after the user has left the page', async () => {
  // Reads the row anew at each call, so results from before and after a save can be compared. The
  // column holds a JSON array as text.
  const photos = () =>
    JSON.parse(app.service.db.one<{ images: string }>('SELECT images FROM listings WHERE id = 1')!.images) as string[]
  const before = photos()
  const edit = 'Edytuj ofertę'
  // The route handler reads this at each upload, so setting it to false later lets the next one
  // through without a new route.
  let isBroken = true
  const page = await app.open({
    signedInAs: 'sprzedajacy@example.com',
    withMap: false,
    path: '/?offerId=1',
    prepare: page =>
      page.route('**/api/upload/mobile', async route => {
        // Waits until the user has left the page.
        await page.getByRole('button', { name: edit }).waitFor()
        return isBroken ? route.abort() : route.continue()
      }),
  })
  app.expectErrors(/ERR_FAILED/)

  await press(page, edit)
  const remove = page.getByRole('button', { name: /^Usuń zdjęcie/ })
  // Each tap removes the first photo and the rest move up. With three photos, it taps the first
  // button three times.
  for (let count = before.length; count > 0; count--) await tap(remove.first())
  await pickPhotos(page, /^Dodaj$/, await makePhoto(page, 800, 600))
  await press(page, 'Zapisz')
  // Leaves the page while the upload is held. Only then does it fail, and OK closes the message
  // about it.
  await press(page, 'Anuluj')
  await press(page, 'OK')
  expect(photos()).toEqual(before)

  isBroken = false
  await press(page, edit)
  // The failed change must still be there, ready to be saved again without picking the photo once
  // more.
  await page.getByText('1 zmiana do zapisania').waitFor()
  await press(page, 'Zapisz')
  await press(page, 'Anuluj')
  await page.getByRole('alertdialog', { name: 'Zapisano' }).waitFor()
  expect(photos()).toHaveLength(1)
  // A single photo could also be an old one, so it must differ from all those before.
  expect(before).not.toContain(photos()[0])
}, 120_000)

test('an owner imports a listing by its link from another portal, and finds the link in the note', async () => {
  const page = await openProfile()
  await press(page, /^Import z portali/)
  await page.getByLabel('Link do oferty').fill('https://www.olx.pl/oferta/mieszkanie-przy-parku')
  await press(page, 'Analizuj link')
  await page.getByLabel('Cena (PLN) *').fill('432100')
  await press(page, 'Utwórz ofertę')
  // Exact, or it would also match the longer name of the button pressed just before.
  await press(page, 'Utwórz')
  await press(page, 'Super')
  await press(page, 'Komentarze')
  await page.getByText('Link źródłowy aktywny').waitFor()
})

test.each([
  ['a computer', false],
  ['a tablet', true],
])(
  'on %s, the mouse wheel scrolls the page, and changes a wheel column only after a click on it',
  async (_, hasTouch) => {
    const page = await app.open({
      signedInAs: 'sprzedajacy@example.com',
      withMap: false,
      hasTouch,
      path: '/?offerId=1',
    })
    await press(page, 'Edytuj ofertę')
    const heating = page.getByRole('slider', { name: /^Ogrzewanie/ })
    /** Scrolls the wheel by one row, with the mouse over the column. */
    const turn = async () => {
      // Measured at each turn, because the page may have scrolled and moved the column.
      const { x, y } = (await heating.boundingBox())!
      await page.mouse.move(x + 50, y + 60)
      await page.mouse.wheel(0, 40)
      // The wheel chooses a value once it has stopped.
      await page.waitForTimeout(600)
      return heating.getAttribute('aria-valuetext')
    }
    await heating.scrollIntoViewIfNeeded()
    const { y } = (await heating.boundingBox())!
    // Before a click, the wheel leaves the value alone and scrolls the page, so the column moves
    // up and its `y` shrinks.
    expect(await turn()).toBe('Miejskie')
    expect((await heating.boundingBox())!.y).toBeLessThan(y)

    await tap(heating)
    await turn()
    await page.locator('[aria-valuetext="Gazowe"]').waitFor()
    // Leaving the column ends the effect of the click: the next turn over it must not change the
    // value.
    await page.mouse.move(0, 0)
    await page.mouse.wheel(0, -10)
    expect(await turn()).toBe('Gazowe')
  },
)
