export const step4 = {
  header: 'Cena i opłaty',
  sections: {
    priceRent: 'Czynsz najmu',
    priceSell: 'Cena całkowita',
    deposit: 'Kaucja',
    adminFee: 'Czynsz administracyjny',
    rentAdditionalFees: 'Opłaty dodatkowe (czynsz)',
  },
  rentPriceHint:
    'To miesięczny czynsz za sam lokal, bez opłat administracyjnych. Opłaty dodatkowe (wspólnota, media itp.) wybierzesz niżej.',
  rentAdditionalFeesNone: 'Brak',
  rentAdditionalFeesHint:
    'Opłata dla wspólnoty lub administracji, niezależna od czynszu najmu. Wybierz ją z listy albo zostaw „Brak”, jeśli najemca pozna ją na spotkaniu.',
  placeholders: {
    amount: 'Wpisz kwotę',
  },
  analytics: {
    pricePerSqm: 'Cena za m²',
    less: 'Cena za m² niższa o {{amount}}',
    more: 'Cena za m² wyższa o {{amount}}',
    marketStatus: {
      bargain: 'OKAZJA',
      market: 'W RYNKU',
      overpriced: 'ZAWYŻONA',
    },
    diffFromAverage: '{{sign}}{{percent}}% od średniej',
    emptyHint: 'Wpisz metraż w Kroku 3 oraz cenę, aby zobaczyć i regulować analizę rynkową.',
    estimatedRoi: 'Szacowany roczny zwrot',
  },
  footerHint:
    'Kwoty muszą być jasne dla kupujących i najemców; przy sprzedaży podaj też czynsz administracyjny, jeśli jest. Cena za m² i porównanie z uproszczoną średnią są orientacyjne — nie zastąpią wyceny rzeczoznawcy ani pełnej analizy rynku.',
  commission: {
    badge: 'Brontavi™ Agent',
    titleDefault: 'Twoja prowizja',
    titleZero: 'Oferta bez prowizji',
    subtitleZero:
      'Kupujący nie płaci prowizji przy tej ofercie. Adnotacja „Bez prowizji” przy ogłoszeniu przyciąga uwagę i buduje zaufanie.',
    subtitleDefaultPrefix: 'Cena ofertowa to ostateczna kwota brutto. Kupujący po transakcji z tej kwoty wypłaci Tobie',
    subtitleDefaultSuffix: 'jako prowizję — bezpośrednio poza platformą.',
    subtitleVatNote:
      'Prowizja jest brutto (z VAT). Kupujący nie dopłaca nic ponad cenę ofertową i uzgodnioną prowizję.',
    dualInputHint: 'Wpisz prowizję w procentach albo kwotowo — drugie pole przeliczy się samo.',
    addDefault: 'Prowizja {{percent}}',
    addZero: 'Bez prowizji',
    label: 'Prowizja',
    stepHint: 'krok {{step}}',
    amountLabelFromPrice: 'Kwota z ceny ({{currency}})',
    amountZero: 'BEZ PROWIZJI',
    amountHintZero: 'Kupujący nie płaci prowizji.',
    amountHintDefault: 'Liczona od ceny ofertowej brutto.',
    amountSyncPercent: 'Odpowiada {{percent}} ceny ofertowej.',
    warnMinOnly: 'Prowizja: 0% (bez prowizji) albo co najmniej {{min}} ceny ofertowej brutto.',
  },
}
