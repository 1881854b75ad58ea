export const step1 = {
  headerPrefix: 'Dodaj ',
  headerSuffix: 'ofertę',
  sections: {
    transaction: 'Cel ogłoszenia',
    propertyType: 'Typ nieruchomości',
    condition: 'Stan wykończenia',
  },
  tapTip: {
    title: 'Zacznij tutaj',
    subtitle: 'Wybierz sprzedaż lub wynajem, a kolejne pola pojawią się same.',
  },
  optionTapHint: 'Dotknij, aby wybrać',
  transaction: {
    sell: 'Sprzedaż',
    rent: 'Wynajem',
  },
  propertyType: {
    flat: 'Mieszkanie',
    house: 'Dom',
    plot: 'Działka',
    premises: 'Lokal',
  },
  condition: {
    ready: 'Gotowe',
    renovation: 'Do remontu',
    developer: 'Deweloperski',
  },
  footerHint:
    'Cel ogłoszenia, typ i stan nieruchomości decydują o tym, jak pokażemy ofertę i kto znajdzie ją w Radarze i filtrach. Wybierz rzeczywisty stan, a unikniesz nieporozumień przy pierwszym kontakcie.',
}
