export const step6 = {
  noPhotos: 'Brak zdjęć',
  rentLabel: 'miesięcznie',
  depositLabel: 'Kaucja {{amount}} PLN',
  rentAdditionalFeesLabel: '+ {{amount}} PLN opłaty dodatkowe (czynsz)',
  adminFeeLabel: 'Czynsz administracyjny ~ {{amount}} PLN',
  commissionSummary: {
    label: 'Prowizja:',
    zero: 'bez prowizji (0%)',
    amountUnderOne: '< 1 PLN',
  },
  transactionPill: {
    rent: 'WYNAJEM',
    sell: 'SPRZEDAŻ',
  },
  location: {
    label: 'Lokalizacja',
    publicAddress: 'Adres w ogłoszeniu',
    hiddenApprox: 'Ukryty (obszar ~250 m)',
    hiddenWithArea: '{{street}} · numer ukryty (obszar ~250 m)',
  },
  mapPreview: {
    title: 'Podgląd na mapie',
    markerTitle: 'Twoja nieruchomość',
    exactCaption: 'Dokładny punkt · widok 3D z budynkami',
    approximateCaption: 'Obszar ~{{radius}} m · środek przesunięty losowo (budynek leży gdzieś wewnątrz okręgu)',
  },
  commission: {
    badge: 'Brontavi™ Agent',
    titleDefault: 'Twoja prowizja',
    titleZero: 'Oferta bez prowizji',
    subtitleZeroPrefix: 'Kupujący',
    subtitleZeroHighlight: 'nie płaci prowizji',
    subtitleZeroSuffix:
      'na tej ofercie. Adnotacja „Bez prowizji” pojawi się przy ogłoszeniu — buduje zaufanie i przyciąga uwagę.',
    subtitleDefaultPrefix:
      'Cena ofertowa to ostateczna kwota brutto. Kupujący po transakcji z tej kwoty wypłaci agentowi',
    subtitleDefaultSuffix: 'jako prowizję — bezpośrednio (maks. 10% ceny ofertowej).',
    subtitleVatNote:
      'Prowizja jest brutto (z VAT). Kupujący nie dopłaca nic ponad cenę ofertową i uzgodnioną prowizję.',
  },
  sections: {
    parameters: 'Parametry',
    media: 'Zdjęcia i wideo',
    amenities: 'Udogodnienia',
    description: 'Opis',
  },
  badges: {
    type: 'Typ',
    area: 'Metraż',
    rooms: 'Pokoje',
    roomsValue: '{{count}} pok.',
    floor: 'Piętro',
    yearBuilt: 'Rok budowy',
    adminFee: 'Czynsz adm.',
    heating: 'Ogrzewanie',
    furnished: 'Umeblowane',
    plot: 'Działka',
    condition: 'Stan',
  },
  propertyType: {
    flat: 'Mieszkanie',
    house: 'Dom',
    plot: 'Działka',
    premises: 'Lokal',
    fallback: 'Nieruchomość',
  },
  amenities: {
    balcony: 'Balkon / taras',
    parking: 'Parking',
    storage: 'Komórka / piwnica',
    elevator: 'Winda',
    garden: 'Ogródek',
    twoLevel: 'Dwupoziomowe',
    furnished: 'Umeblowane',
  },
  mediaSummary: 'Zdjęcia: {{photos}} · Plan rzutu: {{floorPlan}} · Wideo: {{video}}',
  mediaYes: 'tak',
  mediaNo: 'nie',
  validationHint: 'Brakuje danych w kroku {{steps}} — dotknij przycisku, aby przejść do uzupełnienia.',
  publish: {
    publishing: 'Publikowanie...',
    publish: 'Opublikuj w Ekosystemie',
    completeData: 'Uzupełnij dane',
    editData: 'Wróć do edycji',
    creating: 'Tworzenie oferty...',
    convertingPhoto: 'Konwersja zdjęcia {{current}} (HEIC ➜ JPG)...',
    uploadingPhoto: 'Wysyłanie zdjęcia {{current}} z {{total}}...',
    convertingFloorPlan: 'Konwersja rzutu (HEIC ➜ JPG)...',
    uploadingFloorPlan: 'Wysyłanie rzutu...',
  },
  alerts: {
    agentCommission: {
      title: 'Prowizja agenta',
    },
    otherCity: {
      title: 'Lokalizacja',
      message: 'Nazwa miejscowości różni się od pinezki.',
      question: 'Użyć „{{city}}”?',
      use: 'Użyj {{city}}',
    },
    missingData: {
      title: 'Uzupełnij dane',
      fix: 'Popraw',
    },
    congratulations: {
      title: 'Gratulacje!',
      messageDefault: 'Dodaliśmy Twoją ofertę. Pojawi się w Radarze po krótkiej weryfikacji.',
      messageWithLegal:
        'Dodaliśmy Twoją ofertę. Pojawi się w Radarze po krótkiej weryfikacji. Administratorzy sprawdzą też numer księgi wieczystej i numer lokalu.',
    },
    brokenOff: {
      title: 'Publikacja przerwana',
      message:
        'Publikacja nie dobiegła końca, więc wycofaliśmy z rynku: {{titles}}. To, co dotarło, czeka w Twoich ogłoszeniach: sprawdź zdjęcia i wystaw ponownie.',
    },
    publishError: {
      archived: '\n\nNieukończoną ofertę wycofaliśmy automatycznie — możesz bezpiecznie spróbować ponownie.',
      archiveFailed:
        '\n\nNie udało się automatycznie wycofać oferty z błędem publikacji (ID: {{id}}). Napisz do pomocy, żeby usunęli duplikat.',
      serverError: 'Błąd serwera przy wystawianiu ogłoszenia na rynek',
      uploadRejected: 'Odrzucone przez serwer',
      uploadUnknown: 'Nieznany błąd uploadu',
      photoError: 'Zdjęcie {{index}}: {{message}}',
      floorPlanError: 'Rzut: {{message}}',
    },
  },
}
