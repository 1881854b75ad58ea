export const button = {
  add: 'Dodaj ofertę',
  next: 'Dalej',
  incomplete: 'Brakuje danych',
  discovery: 'Discovery',
  live: 'Live',
  lightTheme: 'Jasny',
}
