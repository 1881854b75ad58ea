import { t } from '@/core/i18n'

import {
  formatOfferConditionLabel,
  formatOfferHeatingLabel,
  formatOfferPropertyTypeLabel,
  formatOfferTransactionTypeLabel,
  normalizeOfferConditionForEdit,
} from './labels'

test.each([
  [formatOfferTransactionTypeLabel, { ' rental ': 'Wynajem', BUY: 'Sprzedaż', wynajem: '—' }],
  [formatOfferPropertyTypeLabel, { studio: 'Mieszkanie', Office: 'Lokal użytkowy', castle: '—' }],
  [
    formatOfferConditionLabel,
    {
      'move-in ready': 'Gotowe do wprowadzenia',
      'very good': 'Bardzo dobry',
      RENOVATION: 'Do remontu',
      x: 'Brak danych',
    },
  ],
  [
    formatOfferHeatingLabel,
    {
      gazowe: 'Gazowe',
      'Pompa Ciepla': 'Pompa Ciepła',
      HEAT_PUMP: 'Pompa Ciepła',
      SOLAR_1: 'Nie podano',
      ' kominek ': 'kominek',
      '': '',
    },
  ],
])('%p', (format, labels) => {
  for (const [value, label] of Object.entries(labels)) expect(format(value, t)).toBe(label)
})

test('callers can say what an unknown value looks like', () => {
  expect(formatOfferConditionLabel(null, t, { empty: '' })).toBe('')
  expect(formatOfferPropertyTypeLabel('castle', t, { empty: '?' })).toBe('?')
})

test('the editor knows three conditions', () => {
  const values = ['good', 'VERYGOOD', 'developer finish', 'ruin']
  expect(values.map(normalizeOfferConditionForEdit)).toEqual(['READY', 'READY', 'DEVELOPER', null])
})
