import { type Page } from 'playwright-core'

import { waitForStableRows, tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

/** The last match, because pages below a dialog keep their buttons. */
const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())

test('an administrator approves a listing, closes a report and searches for a user', async () => {
  const { id, title } = app.service.db.one<{ id: number; title: string }>(
    "SELECT id, title FROM listings WHERE state = 'WAITING' ORDER BY createdAt DESC",
  )!
  const page = await app.open({ signedInAs: 'admin@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: /^Profil/ }))
  await press(page, /^Baza Ofert/)
  await press(page, `Akceptuj: ${title}`)
  await page.getByText('11 ofert czeka na weryfikację').waitFor()
  await press(page, 'Zamknij')
  await page.getByText('11 do weryfikacji').waitFor()
  const buyer = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false, path: `/?offerId=${id}` })
  await buyer.getByRole('button', { name: /^Negocjuj cenę/ }).waitFor()

  await press(page, /^Zgłoszenia UGC/)
  await press(page, /Na zdjęciach jest inne mieszkanie/)
  await page.getByLabel('Notatka wewnętrzna / odpowiedź').fill('Zdjęcia z innej oferty.')
  await press(page, 'Odrzuć ofertę')
  await tap(page.getByRole('alertdialog').getByRole('button', { name: 'Odrzuć ofertę' }))
  await page.getByText('Na zdjęciach jest inne mieszkanie').waitFor({ state: 'detached' })
  await press(page, 'Archiwum')
  await press(page, /status REJECTED.*Na zdjęciach jest inne mieszkanie/)
  await page.getByText('Notatka: Zdjęcia z innej oferty.').waitFor()
  await press(page, 'Zamknij')

  await press(page, /^Użytkownicy/)
  await page.getByPlaceholder(/^Szukaj/).fill('kalina')
  await page.getByText(/ 1 wynik$/).waitFor()
  await waitForStableRows(page.getByRole('button', { name: /^Ewa Kalina/ }))
  await press(page, /^Ewa Kalina/)
  await page.getByText(/^Najprawdopodobniej szuka mieszkania/).waitFor()
})
