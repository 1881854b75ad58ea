export const step2 = {
  header: 'Lokalizacja',
  sections: {
    searchAddress: 'Znajdź adres',
    locality: 'Miejscowość',
    country: 'Kraj',
    city: 'Miasto',
    district: 'Dzielnica',
  },
  placeholders: {
    street: 'np. Wolska 56',
  },
  streetBuildingHint: 'Dodaj numer budynku (np. Wolska 56)',
  localityHint:
    'Nazwę miejscowości ustalamy na podstawie mapy i adresu. Aby ją zmienić, przesuń pinezkę albo wpisz ulicę z numerem.',
  villageHint: {
    unknown: 'Jeśli mapa nie zna tej miejscowości, dopisz ją po numerze domu, np. „Leśna 12, Wólka Mała”.',
    noStreets: 'Jeśli nie ma tam ulic, wpisz „{{address}}, {{name}}”.',
    street: 'Jeśli „{{name}}” to ulica, dopisz miejscowość po numerze domu, np. „Leśna 12, Wólka Mała”.',
  },
  countryHint: 'Kraj rozpoznajemy z mapy (np. Polska, Hiszpania). Jeśli się nie zgadza, przesuń pinezkę.',
  exactLocation: {
    label: 'Dokładna lokalizacja',
    on: 'WŁĄCZONE: kupujący widzą ulicę z numerem (np. „Reymonta 12”) i dokładną pinezkę.',
    off: 'WYŁĄCZONE: kupujący widzą tylko nazwę ulicy (np. „Reymonta”, bez numeru) i przybliżony obszar ~250 m.',
  },
  mapTip: {
    title: 'Przesuń mapę',
    subtitle: 'Przybliżaj dwoma palcami. Pinezka musi wskazywać dokładne miejsce nieruchomości.',
  },
  myLocation: {
    a11y: 'Użyj mojej lokalizacji',
  },
  footerHint: {
    poland:
      'Pinezka musi wskazywać prawdziwe położenie nieruchomości. W Polsce miasto i dzielnicę możesz wybrać z listy, a poza dużymi aglomeracjami nazwę miejscowości ustalimy na podstawie mapy.',
    international:
      'Poza Polską miasto i miejscowość ustalamy tylko na podstawie mapy i adresu — polska lista miast tu nie działa. Ustaw pinezkę i wpisz dokładny adres z numerem.',
  },
  confirm: {
    title: 'Sprawdź lokalizację',
    subtitle: 'Upewnij się, że pinezka wskazuje właściwe miejsce.',
    labels: {
      cityDistrict: 'Miasto i dzielnica',
      country: 'Kraj',
      address: 'Adres',
    },
    pinIsFar: 'Pinezka stoi daleko od tego adresu',
    buttons: {
      edit: 'Popraw',
      confirm: 'Potwierdź',
    },
    fallbacks: {
      noExactAddress: 'Bez dokładnego adresu',
    },
  },
  alerts: {
    missingNumber: {
      title: 'Brakuje numeru budynku',
      message: "Proszę podać dokładny adres z numerem, np. 'Wolska 56'.",
    },
    addressNotFound: {
      title: 'Nie znaleziono adresu',
      message: 'Sprawdź ulicę i numer albo ustaw pinezkę ręcznie.',
    },
    districtNotFound: {
      title: 'Nie znaleziono dzielnicy',
      message: 'Nie udało się zlokalizować: {{district}}, {{city}}.',
    },
    locationDenied: {
      title: 'Brak dostępu do lokalizacji',
      message: 'Zezwól Brontavi na dostęp do lokalizacji w ustawieniach telefonu albo ustaw pinezkę ręcznie.',
    },
    locationFailed: {
      title: 'Nie udało się ustalić lokalizacji',
      message: 'Spróbuj ponownie albo ustaw pinezkę ręcznie.',
    },
  },
}
