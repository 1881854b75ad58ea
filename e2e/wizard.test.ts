import { leaveWizardStep, openWizardStep } from './openWizardStep'
import { useApp } from './useApp'

const app = useApp()

jest.setTimeout(120_000)

test('an owner publishes a flat; a photo that is lost on the way costs him one more press', async () => {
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
        return uploads === 2 ? route.abort() : route.continue()
      }),
  })
  app.expectErrors(/ERR_FAILED/)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()

  await openWizardStep(6)(page)
  await press('Opublikuj w Ekosystemie')
  const failure = page.getByRole('alertdialog', { name: 'Nie udało się opublikować oferty' })
  await failure.getByText(/^Zdjęcie 2: .*wycofaliśmy automatycznie/s).waitFor()
  await press('OK')
  expect(made()).toMatchObject([{ state: 'ARCHIVED' }])

  // Nothing is lost, and every step can be changed again.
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

  await page.getByRole('tab', { name: 'Moje' }).click()
  await page
    .getByText(/810\s000/)
    .first()
    .waitFor()
  await page.getByLabel('Dodaj ofertę').click()
  await page.getByRole('radio', { name: 'Sprzedaż', checked: false }).waitFor()
})
