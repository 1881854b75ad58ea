import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

const MINUTE_MS = 60_000

/** The last match, because pages below the current one keep their buttons. */
const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())

/** Bids and confirms. The second tap of the double tap must neither confirm nor close the dialog. */
async function bid(page: Page, amount?: number) {
  if (amount) await page.getByLabel('Przebij', { exact: true }).fill(String(amount))
  await page.getByRole('button', { name: 'Zatwierdź', exact: true }).dblclick()
  await press(page, 'Przebij')
  await page.getByText('Prowadzisz').waitFor()
}

test('an owner auctions a flat, two users outbid each other, and a late bid extends the auction', async () => {
  const { db, clock } = app.service
  const owner = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  await tap(owner.getByRole('tab', { name: 'Profil' }))
  await press(owner, /^Licytacja\./)
  await press(owner, 'Uruchom licytację')
  const flat = owner.getByRole('radio', { name: /^Wygodne mieszkanie/ }).first()
  await tap(flat)
  await owner.getByLabel('Cena startowa (PLN)').fill('500000')
  await press(owner, 'Opublikuj licytację')
  await press(owner, 'OK')
  await owner.getByText('Do startu').waitFor()
  const auction = () => db.one<Record<string, number>>('SELECT * FROM auctions ORDER BY id DESC LIMIT 1')!

  // Opens the auction from the banner on the listing's page. The browsers' clocks stay behind the service's.
  clock.moveTo(auction().startsAt!)
  const openAsBidder = async (signedInAs: string) => {
    const page = await app.open({ signedInAs, path: `/?offerId=${auction().listingId}`, withMap: false })
    await press(page, /^Licytacja online/)
    return page
  }
  const anna = await openAsBidder('osoba20@example.com')
  const piotr = await openAsBidder('osoba21@example.com')
  await bid(anna)
  await bid(piotr, 520_000)
  await anna.getByText('Przebito').waitFor()
  // Opens the page anew, because it polls only every 30 s until the auction starts.
  await press(owner, 'Wstecz')
  await tap(owner.getByRole('tab', { name: 'Moje licytacje' }))
  await press(owner, /^Wygodne mieszkanie/)
  await owner.getByText('Historia ofert').waitFor()

  clock.moveTo(auction().endsAt! - MINUTE_MS)
  await anna.getByText(/^00:00:\d\d$/).waitFor()
  await anna.getByLabel('Przebij', { exact: true }).fill('560000')
  await bid(piotr, 550_000)
  await anna.getByText(/^00:01:\d\d$/).waitFor()
  await bid(anna)

  clock.moveTo(auction().endsAt!)
  await anna.getByText('Wygrywasz. Twoja oferta jest wiążąca.').waitFor()
  await piotr.getByText('Wygrała wyższa oferta. Twoja już nie wiąże.').waitFor()
  await owner.getByText('Zwycięzca został powiadomiony.').waitFor()
})
