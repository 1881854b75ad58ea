import { publicStreet, withoutHouseNumber } from './describedPlace'

test.each([
  ['Ogrodowa 7', 'Dom przy Ogrodowej 7, blisko parku.', 'Dom przy Ogrodowej, blisko parku.'],
  ['ul. Ogrodowa 7A/12', 'OGRODOWA 7a/12 i Ogrodowa 7 m. 12 w centrum', 'OGRODOWA i Ogrodowa w centrum'],
  ['Marszałkowska 10', 'Na Marszałkowskiej 10', 'Na Marszałkowskiej'],
  ['Krupówki 10', 'Przy Krupówkach 10', 'Przy Krupówkach'],
  ['Nowy Świat 3', 'Świetne 3 pokoje na Nowym Świecie 3', 'Świetne 3 pokoje na Nowym Świecie'],
  ['Zawady nr 12', 'Zawady nr 12, Zawady 12 12 arów', 'Zawady, Zawady 12 arów'],
  ['Długa 5', 'Mieszkanie Dluga 5, przy Długiej 5, na Dlugiej 5', 'Mieszkanie Dluga, przy Długiej, na Dlugiej'],
  [
    'Słoneczna 25',
    'Słoneczna 25 m² taras, Słoneczna 25 m. 4A, Słoneczna 25 min',
    'Słoneczna 25 m² taras, Słoneczna, Słoneczna 25 min',
  ],
  ['Jana Pawła II 15', 'przy Jana Pawła II 15 w centrum', 'przy Jana Pawła II w centrum'],
  ['Dywizjonu 303 12', 'Dywizjonu 303 12', 'Dywizjonu 303'],
  ['Rondo Zgrupowania AK „Radosław” 7', 'Rondo AK „Radosław” 7', 'Rondo AK „Radosław”'],
  [
    '3 Maja 8',
    'Ul. 3 Maja 8. Wolne od 3 maja 2027, wizyty 15 maja 8',
    'Ul. 3 Maja. Wolne od 3 maja 2027, wizyty 15 maja 8',
  ],
  [
    'Nowa 3',
    'Nowa 3 pokoje, Nowa 3 pok., nowe 3 łazienki, Nowe 3 okna, nowa 3 metrowa wnęka, Nowa 3-pokojowa, Nowa 3,5 ara, Nowa 3 000 zł',
    null,
  ],
  ['Nowa 7', 'Nowa 7 pokój dla studenta, Nowa 7 pokoje od zaraz', 'Nowa pokój dla studenta, Nowa pokoje od zaraz'],
  ['Leśna', 'Działka Leśna 12 ar', null],
  ['Ogrodowa 7', 'Ogrodowa 71, Ogrodowa 54 m², z Ogrodowej 5 minut, Ogrodowa, 7. piętro', null],
  ['12', 'Dom 12', null],
])('of a hidden %s, "%s" keeps all but the house number', (street, text, expected) => {
  expect(withoutHouseNumber(text, street)).toBe(expected ?? text)
})

test.each([
  ['12 Rue de Rivoli', 'FR', 'Rue de Rivoli'],
  ['221B Baker Street', 'GB', 'Baker Street'],
  ['5th Avenue 20', 'US', '5th Avenue'],
  ['1 Praskiego Pułku 5', 'PL', '1 Praskiego Pułku'],
])('%s in %s is publicly %s', (street, localityCountryCode, expected) => {
  expect(publicStreet({ street, localityCountryCode, isExactLocation: false })).toBe(expected)
})
