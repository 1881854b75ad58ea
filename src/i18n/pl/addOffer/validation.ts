export const validation = {
  step1: {
    transaction: {
      label: 'Cel ogłoszenia',
      action: 'Wybierz, czy sprzedajesz, czy wynajmujesz.',
    },
    propertyType: {
      label: 'Typ nieruchomości',
      action: 'Wybierz typ nieruchomości.',
    },
    condition: {
      label: 'Stan wykończenia',
      action: 'Wybierz stan wykończenia.',
    },
  },
  step2: {
    map: {
      label: 'Pinezka na mapie',
      action: 'Ustaw pinezkę na mapie.',
    },
    locality: {
      label: 'Miejscowość',
      actionPl: 'Poczekaj na geokodowanie lub wybierz miasto i dzielnicę.',
      actionIntl: 'Ustaw pinezkę — nazwa miejscowości uzupełni się z mapy.',
    },
    street: {
      label: 'Ulica z numerem budynku',
      action: 'Wpisz ulicę z numerem (min. {{min}} znaki, np. Wolska 56).',
    },
    streetApprox: {
      label: 'Nazwa ulicy (lokalizacja przybliżona)',
      action: 'Wpisz nazwę ulicy bez numeru (min. {{min}} znaki).',
    },
    streetIntl: {
      label: 'Adres lub pinezka',
      action: 'Wpisz ulicę albo zostaw samą pinezkę z ustaloną miejscowością.',
    },
  },
  step3: {
    plotArea: {
      label: 'Powierzchnia działki',
      action: 'Podaj metraż działki w m² (wartość większa od 0).',
    },
    housePlotArea: {
      label: 'Metraż działki (dom)',
      action: 'Wybierz metraż działki w m² (wartość większa od 0).',
    },
    area: {
      label: 'Metraż',
      action: 'Wybierz metraż w m².',
    },
    rooms: {
      label: 'Liczba pokoi',
      action: 'Wybierz liczbę pokoi.',
    },
    floor: {
      label: 'Piętro',
      action: 'Wybierz piętro (np. Parter lub 3).',
    },
    year: {
      label: 'Rok budowy',
      action: 'Wybierz rok budowy.',
    },
  },
  step4: {
    priceSell: {
      label: 'Cena całkowita',
      action: 'Wpisz cenę sprzedaży (większą od 0).',
    },
    priceRent: {
      label: 'Czynsz najmu',
      action: 'Wpisz miesięczny czynsz (większy od 0).',
    },
  },
  step5: {
    photos: {
      label: 'Zdjęcia oferty',
      action: 'Dodaj minimum {{min}} zdjęcie — użyj „Otwórz galerię”.',
    },
    title: {
      label: 'Tytuł oferty',
      actionShort: 'Wpisz jeszcze {{count}} {{unit}}.',
      actionLong: 'Skróć tytuł do {{max}} znaków.',
    },
  },
}
