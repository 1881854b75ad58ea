import { tap } from './harness'
import { leaveWizardStep, openWizardStep } from './openWizardStep'
import { useApp } from './useApp'

const app = useApp()

test('a publication that fails at a photo is withdrawn, and succeeds on the next attempt', async () => {
  const { db } = app.service
  const title = 'Mieszkanie przy parku'
  const made = () =>
    db.all<{ state: string; images: string }>('SELECT state, images FROM listings WHERE title = ? ORDER BY id', title)
  const photosOf = ({ images }: { images: string }) => (JSON.parse(images) as string[]).length
  let uploads = 0
  const page = await app.open({
    signedInAs: 'sprzedajacy@example.com',
    withMap: false,
    prepare: page =>
      page.route('**/api/upload/mobile', route => {
        uploads += 1
        // The app retries a failed upload once.
        return [2, 3].includes(uploads) ? route.abort() : route.continue()
      }),
  })
  app.expectErrors(/ERR_FAILED/)
  const press = (name: string) => tap(page.getByRole('button', { name, exact: true }))

  await openWizardStep(6)(page)
  await press('Opublikuj w Ekosystemie')
  const failure = page.getByRole('alertdialog', { name: 'Nie udało się opublikować oferty' })
  await failure.getByText(/^Zdjęcie 2: .*wycofaliśmy automatycznie/s).waitFor()
  await press('OK')
  expect(made()).toMatchObject([{ state: 'ARCHIVED' }])

  // The draft is kept, and every step can be changed again.
  await press('KROK 4 Z 6')
  await page.getByLabel('Wpisz kwotę').first().fill('810000')
  await leaveWizardStep(page, 4)
  await leaveWizardStep(page, 5)
  await page.getByText('Prezentujemy wyjątkową nieruchomość').last().waitFor()
  await press('Opublikuj w Ekosystemie')
  await page.getByRole('alertdialog', { name: 'Gratulacje!' }).waitFor()
  await press('Super')
  expect(made().map(listing => [listing.state, photosOf(listing)])).toEqual([
    ['ARCHIVED', 1],
    ['ACTIVE', 2],
  ])

  await tap(page.getByRole('tab', { name: 'Moje' }))
  await page
    .getByText(/810\s000/)
    .first()
    .waitFor()
  await tap(page.getByLabel('Dodaj ofertę'))
  await page.getByRole('radio', { name: 'Sprzedaż', checked: false }).waitFor()
})

test('a publication interrupted by a reload is withdrawn, and a dialog says so', async () => {
  const { db } = app.service
  let uploads = 0
  const page = await app.open({
    signedInAs: 'kupujacy@example.com',
    withMap: false,
    // The second photo's upload never ends.
    prepare: page => page.route('**/api/upload/mobile', route => (++uploads === 2 ? undefined : route.continue())),
  })
  const state = () => db.one<{ state: string }>('SELECT state FROM listings WHERE userId = 4 ORDER BY id DESC')?.state
  await openWizardStep(6)(page)
  await tap(page.getByRole('button', { name: 'Opublikuj w Ekosystemie' }))
  await page.getByText('Wysyłanie zdjęcia 2 z 2...').waitFor()

  const other = await page.context().newPage()
  await other.goto(app.origin)
  await tap(other.getByRole('tab', { name: /^Profil/ }))
  await other.getByText('kupujacy@example.com').first().waitFor()
  expect(state()).toBe('ACTIVE')
  await other.close()

  const question = page.waitForEvent('dialog')
  const reloading = page.reload()
  await (await question).accept()
  await reloading
  await page.getByRole('alertdialog', { name: 'Publikacja przerwana' }).waitFor()
  expect(state()).toBe('ARCHIVED')
})

test('a listing is published at the location of its address, not of the device', async () => {
  const page = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  const press = (name: string) => tap(page.getByRole('button', { name, exact: true }))
  const address = page.getByLabel('np. Wolska 56')
  const missing = page.getByText('Nie znaleziono adresu')

  await openWizardStep(6)(page)
  await press('KROK 2 Z 6')
  await address.fill('Nieznana 7')
  await press('Mokotów')
  await tap(page.getByLabel('Dalej', { exact: true }))
  await missing.waitFor()
  await page.getByText('Warszawa, Mokotów').waitFor()
  await press('Popraw')
  await address.fill('Puławska 12')
  for (const step of [2, 3, 4, 5]) await leaveWizardStep(page, step)
  await press('Opublikuj w Ekosystemie')
  await page.getByRole('alertdialog', { name: 'Gratulacje!' }).waitFor()

  const { db } = app.service
  expect(db.one('SELECT city, district, street, lat, lng FROM listings ORDER BY id DESC')).toEqual({
    city: 'Warszawa',
    district: 'Mokotów',
    street: 'Puławska 12',
    lat: expect.closeTo(52.211, 2),
    lng: expect.closeTo(21.021, 2),
  })
})

test('the mouse wheel changes a column that shows its hint, unless scrolling moved it under the mouse', async () => {
  const page = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false, hasTouch: false })
  await openWizardStep(3)(page)
  await page.setViewportSize({ width: 393, height: 480 })
  const area = page.getByRole('slider', { name: 'Metraż' })
  /** Scrolls the wheel by one row. */
  const turn = async () => {
    await page.mouse.wheel(0, 40)
    // The wheel chooses a value once it has stopped.
    await page.waitForTimeout(600)
    return area.getAttribute('aria-valuetext')
  }
  // Playwright clicks only once the page has slid in and its sheet has closed.
  await tap(page.getByText('KROK 3 Z 6'))
  const { x, y } = (await area.boundingBox())!
  await page.mouse.move(x + 50, y - 50)
  for (let turns = 0; turns < 4; turns++) expect(await turn()).toBe('‒')
  expect((await area.boundingBox())!.y).toBeLessThan(y - 50)

  // A slight turn removes the hint, but chooses nothing.
  await page.mouse.move(x + 100, y - 30)
  await page.mouse.wheel(0, 5)
  await page.getByText('Przewiń, aby wybrać').waitFor({ state: 'detached' })
  await page.mouse.move(x + 100, 5)
  await page.mouse.move(x + 100, y - 30)
  expect(await turn()).toBe('15 m²')
})
