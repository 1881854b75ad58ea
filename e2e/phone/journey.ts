/*
 * Describes one long walk through the app as named steps that press, type and look for texts on
 * the phone. The steps build on each other: an administrator signs in, looks around and signs out,
 * then a seller signs in, and at last a new listing is filled in page by page. A step therefore
 * has to close whatever it opened, unless the next one goes on from there, and moving or removing
 * one can break those after it.
 */
import { type Phone } from './phone'

type Step = [name: string, take: (phone: Phone) => Promise<unknown>]

/** Each step begins on the page where the one before it ended. */
export const journey: Step[] = [
  [
    'the map with its cards and pins',
    async phone => {
      await phone.see(/^SPRZEDAŻ, /)
      // The pattern spans the whole text: `820k` fits, `1,2k` doesn't.
      await phone.see(/^\d+k$/)
    },
  ],
  [
    'its switches, which stay after a while in another app',
    async phone => {
      await phone.endMotion('Galeria')
      // This is longer than both limits in `makeMotion`: after 1000 ms a style counts as settled,
      // and after 2000 ms some versions of Reanimated have dropped it. After 1500 ms the style
      // would still be handed over, and the loss wouldn't show.
      await phone.leaveFor(3000)
      await phone.seeOpaque('Galeria')
    },
  ],
  [
    "the administrator's console",
    async phone => {
      await phone.press('Profil')
      await phone.type('Adres e-mail', 'admin@example.com')
      await phone.type('Hasło', 'Haslo123!')
      await phone.press('Zaloguj się')
      await phone.press(/^Baza Ofert/)
      await phone.see('12 ofert czeka na weryfikację')
      // Each panel is closed before the next is opened, because the buttons for them are on the
      // console.
      await phone.press('Zamknij')
      await phone.press(/^Użytkownicy/)
      await phone.press(/Wiktor Czapla/)
      await phone.see('Szczegóły konta')
      await phone.press('Zamknij')
      // Waits until the user card has closed: the list can't be closed before.
      await phone.rest()
      await phone.press('Zamknij')
      await phone.press(/^Zgłoszenia UGC/)
      await phone.press(/^Myląca oferta/)
      await phone.see('Notatka wewnętrzna / odpowiedź')
      await phone.press('Zamknij')
      await phone.press(/^Analityka Rivezo/)
      await phone.see('Radar Control Center')
      await phone.press('Zamknij')
      await phone.press(/^Dealroom Check/)
      await phone.press('#4')
      await phone.see(/propozycja ceny/)
      await phone.press('Wstecz')
      await phone.press('Zamknij')
      await phone.press(/^Weryfikacja prawna/)
      await phone.see('Sprawdź w EKW')
      await phone.press('Zamknij')
      await phone.press(/^Brontavi™ CORE/)
      await phone.see(/^Uptime/)
      await phone.press('Zamknij')
      await phone.press(/^Statystyki/)
      await phone.see('Przesuń palcem po wykresie')
      await phone.press('Rynek')
      await phone.see('Analiza rynku')
      await phone.press('Zamknij')
      await phone.press(/^Amer KEI/)
      await phone.press('Wybierz najnowsze')
      // The number in the label shows that the press before has chosen exactly one offer.
      await phone.press('Importuj (1)')
      await phone.see('Zaimportowano: 1')
      await phone.press('Zamknij')
      await phone.press('Wstecz')
    },
  ],
  [
    'a visit that the app may not write into the calendar',
    async phone => {
      await phone.press(/^Dzień otwartych drzwi\./)
      await phone.press(/^Otwarte drzwi na kawę/)
      await phone.press(/woln/)
      await phone.press('Zarezerwuj ten termin')
      await phone.press('Dodaj do kalendarza')
      // The stub refuses the calendar with `canAskAgain: false`, so the app has to explain this
      // and point to the settings.
      await phone.see('Brak dostępu')
      await phone.see('Ustawienia')
      await phone.press('Anuluj')
      await phone.press('Wstecz')
      await phone.press('Wstecz')
      await phone.press('Wyloguj się')
      // The next press needs this button to be there still, so the early one must not have signed
      // the user out.
      await phone.pressTooEarly('Wyloguj')
      await phone.press('Wyloguj')
    },
  ],
  [
    'signing in',
    async phone => {
      // Needs the signed-out state that the step before leaves. The steps from here on use this
      // seller's own listings, auctions and deals.
      await phone.press('Profil')
      await phone.type('Adres e-mail', 'sprzedajacy@example.com')
      await phone.type('Hasło', 'Haslo123!')
      await phone.press('Zaloguj się')
      await phone.see(/Marek Zawada/)
    },
  ],
  [
    'what others see of the user, and some choices',
    async phone => {
      await phone.press(/komentarz/)
      await phone.see('Twój profil publiczny')
      await phone.press('Zamknij')
      await phone.press('Euro (EUR)')
      // Goes back to złoty, so that later steps don't run with prices in euros.
      await phone.press('Złotówki (PLN)')
    },
  ],
  [
    'notifications, which the phone keeps back',
    async phone => {
      // Permission for notifications is refused for good, so the switch can only lead to the
      // settings.
      await phone.press(/^Powiadomienia push/)
      await phone.press('Powiadomienia systemowe')
      await phone.see('Otwórz ustawienia')
      await phone.press('Anuluj')
      await phone.press('Zamknij')
    },
  ],
  [
    'an own open house, and the way back',
    async phone => {
      await phone.press(/^Dzień otwartych drzwi\./)
      await phone.press(/^Otwarte drzwi na kawę/)
      await phone.see('Twój dzień otwarty')
      await phone.press('Wstecz')
      await phone.press('Zorganizuj dzień otwarty')
      // Nothing has been entered yet, so the 4 follows from what the form starts with.
      await phone.see('Powstaną 4 terminy do rezerwacji.')
      await phone.press('Wstecz')
      await phone.press('Wstecz')
    },
  ],
  [
    'an own auction, and the way back',
    async phone => {
      await phone.press(/^Licytacja\./)
      await phone.press('Moje licytacje')
      await phone.see(/Zaplanowana/)
      await phone.press(/Aktualna oferta/)
      await phone.see('Historia ofert')
      await phone.press('Wstecz')
      await phone.see('Moje licytacje')
      await phone.press('Wstecz')
    },
  ],
  [
    'an own listing in its editor, its note, and an import by link',
    async phone => {
      await phone.press(/^Zarządzaj ogłoszeniami/)
      await phone.press('Zarządzaj: Wygodne mieszkanie, 3 pokoje')
      await phone.press(/^Edytuj/)
      // Must show before anything has been changed: merely opening the editor leaves nothing
      // unsaved.
      await phone.see('Wszystko zapisane')
      await phone.press('Anuluj')
      await phone.press(/^Komentarze/)
      await phone.see('Prywatna notatka')
      await phone.press('Wstecz')
      await phone.press('Zamknij')
      await phone.press(/^Import z portali/)
      await phone.see('Analizuj link')
      await phone.press('Wstecz')
    },
  ],
  [
    'a listing by its link, which waits for the end of the launch animation',
    async phone => {
      phone.openLink('brontavi://o/36')
      await phone.see('Negocjuj cenę')
      await phone.press('Wstecz')
    },
  ],
  [
    'another one over the terms, with its menu',
    async phone => {
      await phone.press('Profil')
      await phone.press(/^Regulamin/)
      await phone.see('Gotowe')
      // The terms are still open when the link arrives. The step then goes back layer by layer:
      // first the report, then the listing, and at last the terms, which must still lie beneath.
      phone.openLink('brontavi://o/35')
      await phone.press('Więcej opcji')
      await phone.press('Zgłoś ofertę')
      await phone.see('Wybierz powód')
      await phone.press('Anuluj')
      await phone.press('Wstecz')
      await phone.press('Zamknij regulamin')
    },
  ],
  ['own listings', phone => phone.press('Moje')],
  ['favorites', phone => phone.press('Ulubione')],
  ['messages', phone => phone.press(/^Wiadomości/)],
  [
    'a deal, and the way back',
    async phone => {
      // The comma keeps out rows such as `TX-40,`.
      await phone.openRow(/^TX-4,/, 'TERMIN PREZENTACJI')
      await phone.press('Wstecz')
    },
  ],
  [
    'a menu and a field of several lines while something is being written',
    async phone => {
      await phone.openRow(/^TX-4,/, 'TERMIN PREZENTACJI')
      // The message is never sent and the keyboard isn't closed, so the menu has to open while
      // this field has the focus. The second field has several lines, a kind that iOS doesn't
      // scroll to by itself.
      await phone.type('Napisz wiadomość...', 'Dzień dobry')
      await phone.press('Więcej opcji')
      await phone.press('Zgłoś użytkownika')
      await phone.type('Dodatkowy opis (opcjonalnie)', 'Prosi o zadatek')
      await phone.press('Anuluj')
      await phone.press('Wstecz')
    },
  ],
  [
    'a radar that may send no notifications',
    async phone => {
      await phone.press('Radar')
      await phone.press(/Vidi Vazev/)
      await phone.press('Brontavi™ Vidi Vazev')
      await phone.press('Zastosuj i Skanuj')
      // The scan has to give a count even though notifications are refused.
      await phone.see(/^Pokaż \d+/)
    },
  ],
  [
    'one listing after the other',
    async phone => {
      await phone.choose('Dodaj ofertę', 'DISCOVERY')
      await phone.see(/^SMART MATCH/)
      await phone.press('Wstecz')
    },
  ],
  [
    'the first step of a new listing',
    async phone => {
      await phone.press('Dodaj ofertę')
      await phone.see('KROK 1 Z 6')
      await phone.press('Sprzedaż')
      await phone.press('Mieszkanie')
      await phone.press('Gotowe')
    },
  ],
  [
    'its place on the map, without knowing where the phone is',
    async phone => {
      await phone.press('Dalej')
      // Location is refused on both platforms, so the address has to be typed. For it, the
      // geocoder's stub gives a fixed point on iOS but throws on Android, and the listing must get
      // on either way.
      await phone.press('Użyj mojej lokalizacji')
      await phone.see('Brak dostępu do lokalizacji')
      await phone.see('Ustawienia')
      await phone.press('Anuluj')
      await phone.type('np. Wolska 56', 'Wolska 56')
      await phone.press('Kraków')
      // The keyboard stays open until the app takes the focus away or the test closes it.
      phone.closeKeyboard()
      await phone.press('Dalej')
    },
  ],
  [
    'its parameters, once the place is confirmed',
    async phone => {
      // Answers the question about the place that the last press of the step before has raised.
      await phone.press('Potwierdź')
      // The wheels are turned one after the other, each only when the one before is done.
      for (const wheel of ['Metraż', 'Pokoje', 'Piętro', 'Rok budowy']) await phone.turn(wheel)
    },
  ],
  [
    'its price',
    async phone => {
      await phone.press('Dalej')
      await phone.type('Wpisz kwotę', '820000')
      phone.closeKeyboard()
      await phone.see('Cena za m²')
    },
  ],
  [
    'its photo, once the app may see one, and its title',
    async phone => {
      await phone.press('Dalej')
      await phone.press('Otwórz galerię')
      // Only some phones ask. There the first press meets a refusal, and the second one succeeds
      // without a restart because the stub looks up the permission anew. On the others the first
      // press is enough.
      if (phone.asksForPhotos) {
        await phone.see('Ustawienia')
        await phone.press('Anuluj')
        phone.allow('photos')
        await phone.press('Otwórz galerię')
      }
      await phone.type('np. Jasne mieszkanie z balkonem', 'Mieszkanie przy parku')
      await phone.press('Szablon AI')
      phone.closeKeyboard()
    },
  ],
  [
    'its summary',
    async phone => {
      await phone.press('Dalej')
      // The walk ends with this button in sight but doesn't press it, so the listing isn't
      // published.
      await phone.see('Opublikuj w Ekosystemie')
    },
  ],
]
