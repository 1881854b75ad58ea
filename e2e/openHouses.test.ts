/*
 * Plays an open house from both sides, with the host and the guest on separate pages. Each side's
 * step prepares the other's: publishing, booking, checking the guest list, cancelling the visit,
 * booking again and cancelling the event. A page may show old data until its user goes back and
 * opens the event again, hence the returns to the hub.
 */
import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

/** The last match, because pages below a dialog keep their buttons. */
const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())

async function openHub(signedInAs: string) {
  const page = await app.open({ signedInAs, withMap: false })
  await tap(page.getByRole('tab', { name: /^Profil/ }))
  await press(page, /^Dzień otwartych drzwi\./)
  return page
}

test('a guest books and cancels a visit at an open house, and sees when the host cancels the event', async () => {
  const owner = await openHub('sprzedajacy@example.com')
  await press(owner, 'Zorganizuj dzień otwarty')
  await owner.getByLabel('Tytuł wydarzenia (opcjonalnie)').fill('Sobota na Piaskowej')
  await tap(owner.getByRole('radio', { name: 'Konkretne godziny co 30 min' }))
  await owner.getByText('Powstanie 8 terminów do rezerwacji.').waitFor()
  // Sets the places per visit, which return below as 2/3. The exact name keeps "3" from matching
  // "30".
  await press(owner, '3')
  await press(owner, 'Opublikuj dzień otwarty')
  await press(owner, 'OK')
  await owner.getByText(/^Brak zapisanych gości/).waitFor()

  const guest = await openHub('kupujacy@example.com')
  await press(guest, /^Sobota na Piaskowej/)
  const visit = guest.getByRole('radio', { name: /10:30 – 11:00/ })
  await tap(visit)
  await press(guest, '2')
  await guest.getByPlaceholder(/^Notatka dla gospodarza/).fill('Przyjdziemy z psem.')
  await press(guest, 'Zarezerwuj ten termin')
  // Starts listening before the press, as a download that begins earlier than the wait would be
  // missed. It is awaited only afterwards.
  const saved = guest.waitForEvent('download')
  await press(guest, 'Dodaj do kalendarza')
  await saved

  // Back in the hub, the event is loaded again.
  await press(owner, 'Wstecz')
  await tap(owner.getByRole('tab', { name: 'Moje wydarzenia' }))
  await press(owner, /^Sobota na Piaskowej/)
  await owner.getByText(/2 os\.\s+Przyjdziemy z psem\./).waitFor()
  await owner.getByRole('radio', { name: /10:30 – 11:00, 2\/3 miejsc zajętych, Zajęty/ }).waitFor()

  // The list shows the time of the booked visit, not that of the whole event.
  await press(guest, 'Wstecz')
  await tap(guest.getByRole('tab', { name: 'Rezerwacje' }))
  await press(guest, /^Sobota na Piaskowej.*Twój termin: .*10:30/)

  await press(guest, 'Anuluj rezerwację')
  await press(guest, 'OK')
  // The cancelled booking of two has freed its places, so all three are available again.
  await tap(visit.filter({ hasText: '3 wolne miejsca' }))

  // A guest who misses the push notification still sees the cancellation.
  await press(guest, 'Zarezerwuj ten termin')
  await press(guest, 'Nie teraz')
  await press(owner, 'Anuluj wydarzenie')
  // The first press opens a question, and the second one confirms it. `press` takes the last
  // match, which is then the button of the dialog.
  await press(owner, 'Anuluj wydarzenie')
  await owner.getByRole('tab', { name: 'Moje wydarzenia' }).waitFor()
  await press(guest, 'Wstecz')
  await press(guest, /^Sobota na Piaskowej.*Odwołany/)
  await guest.getByText('Ten dzień otwarty został odwołany.').waitFor()
})
