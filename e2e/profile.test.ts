import { tap } from './harness'
import { makePhoto, pickPhotos } from './photos'
import { useApp } from './useApp'

const app = useApp()

test('a user changes name, avatar, language and currency, and unblocks another user', async () => {
  const { db, clock } = app.service
  const [viewer, blocked] = [4, 10]
  db.run('INSERT INTO blocks VALUES (?, ?, ?)', viewer, blocked, clock.now())
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  /** The last match, because pages below a sheet keep their buttons. */
  const press = (name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())
  await tap(page.getByRole('tab', { name: /^Profil/ }))

  await press('Zmień imię i nazwisko')
  await page.getByLabel('Imię', { exact: true }).fill('Ewelina')
  await press('Zapisz')
  await press('OK')
  await pickPhotos(page, 'EDYTUJ', await makePhoto(page, 1200, 800))
  await page.locator('img[src*="/uploads/"][src$=".jpg"]').first().waitFor()
  await press(/komentarz/)
  const card = page.getByRole('dialog', { name: 'Twój profil publiczny' })
  await card.getByText('Ewelina Kalina').waitFor()
  await card.locator('img[src$=".jpg"]').waitFor()
  await press('Zamknij')

  await press(/^Zablokowane osoby/)
  await press(/^Odblokuj: /)
  await page.getByText('Brak zablokowanych osób').waitFor()
  await press('Zamknij')
  await page.getByText('Lista pusta').waitFor()

  await tap(page.getByRole('radio', { name: 'Euro (EUR)' }))
  await tap(page.getByRole('radio', { name: 'Angielski' }))
  await page.getByText('Help and legal').waitFor()
  await tap(page.getByRole('tab', { name: 'Radar' }))
  await page.getByRole('button', { name: /€, / }).first().waitFor()
  expect(db.all('SELECT * FROM blocks WHERE userId = ?', viewer)).toEqual([])
})
