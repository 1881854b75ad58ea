import { readFile } from 'node:fs/promises'

import { type Page } from 'playwright-core'

import { tap } from './harness'
import { openWizardStep } from './openWizardStep'
import { useApp } from './useApp'

const app = useApp()

const DAY_MS = 24 * 60 * 60 * 1000

/** The last match, because pages below a sheet keep their buttons. */
const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())

const row = (page: Page, name: 'CENA' | 'TERMIN PREZENTACJI') =>
  page.getByRole('button', { name: new RegExp(`^${name}`) })

/** Sends a price from the price dialog, and confirms it. */
async function sendPrice(page: Page, amount?: number) {
  if (amount) await page.getByLabel('Twoja propozycja').fill(String(amount))
  await press(page, 'Wyślij')
  await press(page, 'Tak')
}

async function chooseDate(page: Page, day: number, time: string) {
  await tap(page.getByRole('radiogroup', { name: 'Dzień prezentacji' }).getByRole('radio').nth(day))
  await tap(page.getByRole('radio', { name: time }))
}

async function giveReview(page: Page, stars: number, text: string) {
  await tap(page.getByRole('radio', { name: `Ocena: ${stars} na 5` }))
  await page.getByPlaceholder('Krótko o tej transakcji').fill(text)
  await press(page, 'Wyślij opinię')
  await press(page, 'Wyślij')
  await page.getByText('Twoja opinia jest już zapisana').waitFor()
}

/** Returns the number of the deal whose chat is open. */
const numberOf = async (page: Page) => /\d+/.exec(await page.getByText(/^TRANSAKCJA #/).innerText())![0]

/** Presses again until the chat opens, because `PressGuard` ignores presses on rows that have just moved. */
async function openDeal(page: Page, id: string) {
  const row = page.getByRole('button', { name: new RegExp(`^TX-${id},`) })
  const chat = page.getByText(`TRANSAKCJA #${id}`)
  const isOpen = () =>
    chat.waitFor({ timeout: 2000 }).then(
      () => true,
      () => false,
    )
  do await tap(row, { timeout: 2000 }).catch(() => {})
  while (!(await isOpen()))
}

async function setRadar(page: Page) {
  await press(page, /Vidi Vazev/)
  await tap(page.getByRole('switch', { name: 'Brontavi™ Vidi Vazev' }))
  await press(page, 'Zastosuj i Skanuj')
  await page.getByText('MAPOWANIE ZAKOŃCZONE').waitFor()
  await press(page, /^Pokaż \d+/)
}

async function announceOpenHouse(page: Page) {
  await tap(page.getByRole('tab', { name: /^Profil/ }))
  await press(page, /^Dzień otwartych drzwi\./)
  await press(page, 'Zorganizuj dzień otwarty')
  await tap(page.getByRole('radio', { name: new RegExp(TITLE) }))
  await press(page, 'Opublikuj dzień otwarty')
  await press(page, 'OK')
}

const TITLE = 'Mieszkanie przy parku'

test('a flat is published, negotiated, visited, reserved and sold, and a rival buyer sees that it is gone', async () => {
  const { db, clock, outbox } = app.service
  const listing = () => db.one<{ id: number; state: string }>('SELECT id, state FROM listings WHERE title = ?', TITLE)!
  const open = (signedInAs: string, path = '/') => app.open({ signedInAs, path, withMap: false })
  const buyer = await app.open({
    signedInAs: 'partner@example.com',
    withMap: false,
    prepare: page => page.clock.install(),
  })
  await setRadar(buyer)

  const owner = await open('sprzedajacy@example.com')
  await openWizardStep(6)(owner)
  await press(owner, 'Opublikuj w Ekosystemie')
  await press(owner, 'Super')
  const { id } = listing()
  // Radars are notified only when no more photos are being uploaded.
  clock.moveTo(clock.now() + 2 * 60_000)
  await announceOpenHouse(owner)
  expect(outbox.items('push', 'partner@example.com')[0]!.body).toMatch(TITLE)

  // The radar has found the listing, whose page links to the open house.
  await buyer.clock.runFor(60_000)
  await tap(buyer.getByRole('button', { name: /820\s000 zł/ }).first())
  await press(buyer, /Zarezerwuj wizytę/)
  await tap(buyer.getByRole('radio').first())
  await press(buyer, 'Zarezerwuj ten termin')
  await press(buyer, 'Nie teraz')
  await press(buyer, 'Wstecz')

  // The buyer proposes a price, the owner makes a counter-offer.
  await press(buyer, /^Negocjuj/)
  await sendPrice(buyer, 400_000)
  const dealId = await numberOf(buyer)
  // Installed only after the wizard: on a busy machine this clock jumps, and would turn the tap on "+" into a long
  // press.
  await owner.clock.install()
  await owner.goto(app.origin)
  await tap(owner.getByRole('tab', { name: /^Wiadomości/ }))
  await openDeal(owner, dealId)
  await tap(row(owner, 'CENA'))
  await press(owner, 'Kontroferta')
  await sendPrice(owner, 450_000)

  const rival = await open('osoba14@example.com', `/?offerId=${id}`)
  await press(rival, /^Negocjuj/)
  await sendPrice(rival, 440_000)
  await rival.getByText(/czeka na odpowiedź drugiej strony/).waitFor()

  // The buyer proposes a visit on the listing's page; the owner moves it, and the buyer accepts.
  await press(buyer, 'Wstecz')
  await press(buyer, /^Spotkanie/)
  await chooseDate(buyer, 0, '10:00')
  await press(buyer, 'Zaproponuj termin')
  await tap(row(owner, 'TERMIN PREZENTACJI'))
  await press(owner, 'Zmień')
  await chooseDate(owner, 1, '14:30')
  await press(owner, 'Wyślij swój termin')
  await press(owner, 'Tak')
  await tap(row(buyer, 'TERMIN PREZENTACJI'))
  await press(buyer, 'Akceptuj')

  const saved = buyer.waitForEvent('download')
  await press(buyer, 'Dodaj do kalendarza')
  expect(await readFile(await (await saved).path(), 'utf8')).toMatch(/DTSTART:\d+T\d+Z[^]+TRIGGER:-PT90M/)
  await press(owner, 'Nie teraz')
  for (const page of [buyer, owner]) await page.getByRole('timer').waitFor()

  // After the visit the owner reserves the listing for this buyer.
  clock.moveTo(clock.now() + 3 * DAY_MS)
  for (const page of [buyer, owner]) await page.clock.fastForward(3 * DAY_MS)
  await press(owner, 'Wycofaj i zarezerwuj')
  await tap(owner.getByRole('alertdialog').getByRole('button', { name: 'Wycofaj i zarezerwuj' }))
  await buyer.getByText(/^Decyzja właściciela: oferta została wycofana z publikacji/).waitFor()
  expect(await buyer.getByRole('timer').count()).toBe(0)
  expect(listing().state).toBe('RESERVED')

  // The buyer accepts the owner's price, and the owner makes the final decision.
  await tap(row(buyer, 'CENA'))
  await press(buyer, 'Zgoda')
  await sendPrice(buyer)
  await press(owner, /^Ostateczna decyzja o sprzedaży za 450/)
  await press(owner, 'POTWIERDZAM')
  await tap(owner.getByRole('checkbox'))
  await press(owner, 'ZAMYKAM SPRZEDAŻ')
  for (const page of [buyer, owner]) await page.getByText('Gratulacje, transakcja zamknięta!').waitFor()

  // The rival sees why the own offer has no response, and deletes the deal.
  const lostId = await numberOf(rival)
  await rival.getByText('Nieruchomość sprzedana', { exact: true }).waitFor()
  expect(await rival.getByText(/Gratulacje|czeka na odpowiedź/).count()).toBe(0)
  await press(rival, 'Wstecz')
  await press(rival, 'Wróć do Rivezo')
  await tap(rival.getByRole('tab', { name: /^Wiadomości/ }))
  await rival.getByText(/^Nieruchomość sprzedana —/).waitFor()
  await rival.getByRole('button', { name: `Usuń: TX-${lostId}` }).press('Enter')
  await press(rival, 'Usuń')
  await rival.getByRole('button', { name: new RegExp(`^TX-${lostId},`) }).waitFor({ state: 'detached' })

  // A review is visible only to those who have given one themselves.
  await giveReview(buyer, 5, 'Wszystko na czas')
  await owner.getByText(/Ocena drugiej strony odblokuje się/).waitFor()
  await giveReview(owner, 4, 'Konkretna rozmowa')
  await owner.getByText('„Wszystko na czas”').waitFor()
  await buyer.getByText('„Konkretna rozmowa”').waitFor()
  expect(listing().state).toBe('SOLD')

  // The buyer reports another owner to the moderators, and blocks that owner.
  await buyer.goto(`${app.origin}/?offerId=1`)
  await press(buyer, 'Więcej opcji')
  await press(buyer, 'Zgłoś ofertę')
  await tap(buyer.getByRole('radio', { name: /^Oszustwo/ }))
  await buyer.getByLabel('Dodatkowy opis (opcjonalnie)').fill('Chce przedpłaty poza aplikacją.')
  await press(buyer, 'Wyślij zgłoszenie')
  await press(buyer, 'Zamknij')
  await press(buyer, 'Więcej opcji')
  await press(buyer, 'Zablokuj sprzedającego')
  await press(buyer, 'Zablokuj')
  const admin = await open('admin@example.com')
  await tap(admin.getByRole('tab', { name: /^Profil/ }))
  await press(admin, /^Zgłoszenia UGC/)
  await press(admin, /Chce przedpłaty poza aplikacją/)
}, 300_000)
