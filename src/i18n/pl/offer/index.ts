import { closedOverlay, lifecycle } from './closedOffer'
import { detail } from './detail'
import { edit } from './edit'
import { money } from './money'
import { note } from './note'
import { portalImport } from './portalImport'
import { shared } from './shared'
import { verification } from './verification'

export const offer = {
  guestGate: {
    createAccountTitle: 'Załóż bezpłatne konto',
    createAccountSub:
      'Za darmo zobaczysz każdą ofertę, zainicjujesz kontakt z właścicielami oraz wystawisz własną ofertę bez opłat.',
    register: 'Zarejestruj się',
    login: 'Zaloguj się',
    phoneVerifyTitle: 'Zweryfikuj numer telefonu',
    phoneVerifySub:
      'W Brontavi wszyscy uczestnicy negocjacji są zweryfikowani, dzięki czemu rozmowy o cenie i terminie są realne, bezpieczne i traktowane na poważnie.',
    phoneVerifyCta: 'Zweryfikuj swój numer telefonu',
    later: 'Później',
  },
  badges: {
    partner: 'Partner Brontavi',
    agent: 'Agent Brontavi',
    administrator: 'ADMINISTRATOR',
  },
  lifecycle,
  closedOverlay,
  detail,
  shared,
  edit,
  money,
  note,
  portalImport,
  verification,
  archiveFailed: {
    title: 'Oferta nadal aktywna',
    text: 'Sprzedaż została zamknięta w Dealroomie, ale serwer nie wycofał oferty z listy Aktywnych. Przejdź do Profilu → Moje ogłoszenia, wybierz ogłoszenie → Zarządzaj → Wycofaj.',
  },
}
