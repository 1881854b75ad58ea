export const activityLine = {
  finalized: 'Transakcja sfinalizowana: oferta wycofana z publikacji i przeniesiona do archiwum',
  accepted: 'Etap: warunki transakcji uzgodnione — kolejne kroki w czacie',
  rejected: 'Etap: negocjacja przerwana (odrzucenie) — szczegóły w czacie',
  price: {
    agreed: 'Cena: uzgodniona {{amount}} PLN',
    rejected: 'Cena: ostatnia propozycja odrzucona — możesz zaproponować nową w czacie',
    own: 'Cena: wysłana Twoja propozycja {{amount}} PLN — czekasz na decyzję: {{peer}}',
    others: 'Cena: {{peer}} proponuje {{amount}} PLN — Twoja akceptacja, kontroferta lub odrzucenie',
  },
  visit: {
    agreed: 'Termin prezentacji: potwierdzony na {{date}}',
    rejected: 'Termin: ostatnia propozycja odrzucona — możesz zaproponować nowy termin w czacie',
    own: 'Termin: wysłana propozycja ({{date}}) — czekasz na odpowiedź: {{peer}}',
    others: 'Termin: {{peer}} proponuje {{date}} — Twoja akceptacja lub kontroferta w czacie',
  },
  settled: 'Etap: uzgodniono {{what}} — reszta negocjacji w czacie',
  settledPrice: 'cena {{amount}} PLN',
  settledVisit: 'termin {{date}}',
  start: {
    seller: 'Etap: start — Twoja rola: kupujący. Możesz wysłać {{peer}} propozycję ceny lub terminu prezentacji',
    buyer: 'Etap: start — Twoja rola: sprzedający. Czekasz na pierwszy ruch od {{peer}} (cena lub termin)',
    counterparty: 'Etap: rozmowa otwarta — ustal z {{peer}} cenę i/lub termin prezentacji',
  },
  fileReceived: 'Załącznik od {{peer}} — otwórz czat, żeby zobaczyć dokument',
  fileSent: 'Wysłano załącznik — partner widzi go w czacie',
  quote: '{{who}}: „{{text}}”',
  rest: 'Aktywny wątek — zajrzyj do czatu po szczegóły',
}
