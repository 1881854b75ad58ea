import { describePlaceAs } from './describedPlace'

const hide = (street: string, text: string) => describePlaceAs({ street, isExactLocation: false }, text)

test('what somebody has added to the written address stays', () => {
  const line = '🧭 Adres: Ogrodowa 7, druga klatka (od podwórza)'
  const home = { street: 'Ogrodowa 7', isExactLocation: true }
  expect(describePlaceAs(home, line)).toBe(line)
  const hidden = describePlaceAs({ ...home, isExactLocation: false }, line)
  expect(hidden).toBe('🧭 Adres: Ogrodowa, druga klatka (od podwórza)')
  expect(describePlaceAs(home, hidden)).toBe(line)
  expect(describePlaceAs({ ...home, street: 'Polna 71' }, line)).toBe(line.replace('Ogrodowa 7', 'Polna 71'))
})

test.each([
  ['Ogrodowa 7', 'Dom przy Ogrodowej 7, blisko parku.', 'Dom przy Ogrodowej, blisko parku.'],
  ['ul. Ogrodowa 7A/12', 'OGRODOWA 7a/12 i ogrodowa nr 7 m. 12.', 'OGRODOWA i ogrodowa.'],
  ['Ogrodowa', 'Lokalizacja: Łódź, Bałuty, Ogrodowa 7.', 'Lokalizacja: Łódź, Bałuty, Ogrodowa.'],
  ['Ogrodowa 7', 'Ogrodowa 54 m², Ogrodowa 3-pokojowe, z Ogrodowej 5 minut', null],
  ['Ogrodowa 7', 'Ogrodowa, 7. piętro, cena 7 zł', null],
  ['Ogrodowa 7', 'Ogrodowa 7 metro obok, osobne wejście', 'Ogrodowa metro obok, osobne wejście'],
  ['Jana Pawła II 15', 'przy Jana Pawła II 15 w centrum', 'przy Jana Pawła II w centrum'],
  ['Dywizjonu 303 12', 'Dywizjonu 303 12', 'Dywizjonu 303'],
  [
    '3 Maja 8',
    'Ul. 3 Maja 8. Wolne od 3 maja 2027, wizyty 15 maja 10',
    'Ul. 3 Maja. Wolne od 3 maja 2027, wizyty 15 maja 10',
  ],
  ['12', 'Dom 12', null],
])('hidden, %s has no number in "%s"', (street, text, expected) => {
  expect(hide(street, text)).toBe(expected ?? text)
})
