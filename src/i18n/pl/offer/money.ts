export const money = {
  onRequest: 'Cena na zapytanie',
  inListing: 'W ofercie: {{price}}',
  commission: {
    missing: 'Podaj swoją prowizję (procent).',
    noNumber: 'Prowizja musi być liczbą.',
    tooSmall: 'Prowizja agenta: 0% (bez prowizji) albo co najmniej {{min}} ceny ofertowej.',
    noAmount: 'Podaj kwotę prowizji i cenę oferty.',
    less: 'Prowizja niższa o {{step}}',
    more: 'Prowizja wyższa o {{step}}',
    clear: 'Usuń prowizję',
  },
}
