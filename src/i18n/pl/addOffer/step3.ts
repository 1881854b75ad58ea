export const step3 = {
  header: 'Parametry',
  sections: {
    area: 'Metraż',
    plotArea: 'Powierzchnia działki',
    housePlotArea: 'Metraż działki',
    details: 'Szczegóły',
    amenities: 'Udogodnienia',
    heating: 'Ogrzewanie',
    landRegistry: 'Księga wieczysta',
  },
  placeholders: {
    apartmentNumber: 'Numer lokalu (np. 14)',
    landRegistryNumber: 'Numer księgi wieczystej (np. WA4N/00012345/6)',
  },
  pickers: {
    rooms: 'Pokoje',
    floor: 'Piętro',
    year: 'Rok budowy',
  },
  wheelHint: 'Przewiń, aby wybrać',
  heating: {
    none: 'Nie podano',
    district: 'Miejskie',
    gas: 'Gazowe',
    electric: 'Elektryczne',
    heatPump: 'Pompa Ciepła',
    coalPellet: 'Węglowe / Pellet',
    other: 'Inne',
  },
  furnished: 'Umeblowane',
  amenities: {
    balcony: 'Balkon / taras',
    parking: 'Parking',
    storage: 'Komórka / piwnica',
    elevator: 'Winda',
    garden: 'Ogródek',
    twoLevel: 'Dwupoziomowe',
  },
  landRegistry: {
    validFormat: 'Format numeru jest poprawny. Dane posłużą wyłącznie do weryfikacji.',
    invalidFormat: 'Nieprawidłowy format KW. Użyj wzoru: WA4N/00012345/6',
    privacy:
      'Dane dokumentu są poufne. Służą wyłącznie do sprawdzenia stanu prawnego nieruchomości (np. czy jest wolna od obciążeń) i zwiększają wiarygodność oferty. Nigdy ich nie publikujemy, a bez Twojej wyraźnej zgody nikomu ich nie udostępniamy.',
  },
  footerHint: {
    withLandRegistry:
      'Dzięki metrażowi i danym technicznym ofertę łatwo porównać z innymi, a w następnym kroku pokażemy Ci szacunki. Wypełniaj pola po kolei — dalsze sekcje odblokują się po uzupełnieniu wcześniejszych. Dla działki wystarczy powierzchnia.',
    withoutLandRegistry:
      'Dzięki metrażowi i danym technicznym ofertę łatwo porównać z innymi, a w następnym kroku pokażemy Ci szacunki. Weryfikacja księgi wieczystej dotyczy tylko polskiego rejestru, więc nie obejmuje nieruchomości poza Polską.',
  },
}
