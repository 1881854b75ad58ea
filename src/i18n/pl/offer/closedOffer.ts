export const lifecycle = {
  archived: {
    headline: 'Oferta zakończona',
    subline: 'Właściciel wycofał tę ofertę. Kontakt i propozycje są zablokowane.',
  },
  closed: {
    headline: 'Oferta zakończona',
    subline: 'Ta oferta nie jest już dostępna na rynku.',
  },
  offMarket: {
    headline: 'Oferta wycofana z rynku',
    subline: 'Aktualnie ta nieruchomość nie jest oferowana do sprzedaży lub najmu.',
  },
  sold: {
    headline: 'Nieruchomość sprzedana',
    subline: 'Transakcja została sfinalizowana — oferta nie jest już dostępna.',
  },
  finalized: {
    headline: 'Transakcja sfinalizowana',
    subline: 'Sprzedaż została zamknięta. Oferta trafiła do archiwum.',
  },
  completed: {
    headline: 'Transakcja zamknięta',
    subline: 'Oferta nie jest już dostępna — proces został zakończony.',
  },
  done: {
    headline: 'Transakcja zamknięta',
    subline: 'Oferta nie jest już dostępna — proces został zakończony.',
  },
  expired: {
    headline: 'Oferta nieaktualna',
    subline: 'Czas publikacji tej oferty się skończył. Zobacz inne oferty z Rivezo.',
  },
  rejected: {
    headline: 'Oferta odrzucona',
    subline: 'Ta oferta nie przeszła weryfikacji moderatora i nie jest dostępna publicznie.',
  },
  inactive: {
    headline: 'Oferta nieaktywna',
    subline: 'Właściciel tymczasowo wyłączył tę ofertę z prezentacji.',
  },
  cancelled: {
    headline: 'Oferta anulowana',
    subline: 'Oferta została anulowana i nie jest już dostępna.',
  },
  canceled: {
    headline: 'Oferta anulowana',
    subline: 'Oferta została anulowana i nie jest już dostępna.',
  },
}

export const closedOverlay = {
  eyebrow: 'STAN OFERTY',
  backToPanel: 'Wróć do panelu',
  backToRadar: 'Wróć do Rivezo',
  similarOffers: 'Podobne oferty',
  ownerHeadlines: {
    SOLD: 'Twoja nieruchomość została sprzedana',
    ARCHIVED: 'Twoja oferta jest zakończona',
    EXPIRED: 'Twoja oferta jest nieaktualna',
    REJECTED: 'Twoja oferta została odrzucona',
    INACTIVE: 'Twoja oferta jest nieaktywna',
    UNKNOWN_CLOSED: 'Twoja oferta jest zakończona',
  },
  ownerSublines: {
    SOLD: 'Transakcja została sfinalizowana. Oferta nie jest już widoczna dla kupujących.',
    EXPIRED: 'Minął okres publikacji. Oferta zniknęła z Rivezo — możesz ją przywrócić w Moje ogłoszenia.',
    ARCHIVED: 'Wycofałeś tę ofertę z rynku. Nie przyjmuje już wiadomości ani nowych propozycji.',
    REJECTED: 'Ta oferta nie przeszła weryfikacji moderatora i nie jest dostępna publicznie.',
    INACTIVE: 'Właściciel tymczasowo wyłączył tę ofertę z prezentacji.',
    UNKNOWN_CLOSED: 'Oferta nie jest widoczna na rynku.',
  },
  ownerFineprint: {
    SOLD: 'Sprzedaż została zamknięta. Oferta pozostaje w archiwum jako potwierdzenie transakcji.',
    EXPIRED: 'Okres publikacji minął. Możesz przywrócić ofertę na kolejne {{days}} w sekcji „Moje oferty”.',
    default:
      'Ta oferta nie jest teraz widoczna na rynku. Możesz nią zarządzać lub wznowić jej publikację w sekcji „Moje oferty”.',
  },
  viewerFineprint: {
    SOLD: 'Ta nieruchomość została sprzedana. Nie można już wysłać wiadomości ani złożyć propozycji.',
    default: 'Ta oferta nie przyjmuje już kontaktu ani propozycji. Wróć do Rivezo, aby zobaczyć aktywne ogłoszenia.',
  },
}
