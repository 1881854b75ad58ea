import { t } from '@/core/i18n'

import {
  formatOfferConditionLabel,
  formatOfferHeatingLabel,
  formatOfferPropertyTypeLabel,
  formatOfferTransactionTypeLabel,
  normalizeOfferConditionForEdit,
} from './labels'

test.each([
  ['transaction type', formatOfferTransactionTypeLabel, { ' rental ': 'Wynajem', BUY: 'Sprzedaż', wynajem: '—' }],
  ['property type', formatOfferPropertyTypeLabel, { studio: 'Mieszkanie', Office: 'Lokal użytkowy', castle: '—' }],
  [
    'condition',
    formatOfferConditionLabel,
    {
      'move-in ready': 'Gotowe do wprowadzenia',
      'very good': 'Bardzo dobry',
      RENOVATION: 'Do remontu',
      x: 'Brak danych',
    },
  ],
  [
    'heating',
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
])('returns the label of a stored %s, and a default for unknown ones', (_, format, labels) => {
  for (const [value, label] of Object.entries(labels)) expect(format(value, t)).toBe(label)
})

test("returns the caller's text for an unknown or missing value", () => {
  expect(formatOfferConditionLabel(null, t, { empty: '' })).toBe('')
  expect(formatOfferPropertyTypeLabel('castle', t, { empty: '?' })).toBe('?')
})

test("normalizeOfferConditionForEdit returns one of the editor's conditions, or null", () => {
  const values = ['good', 'VERYGOOD', 'developer finish', 'ruin']
  expect(values.map(normalizeOfferConditionForEdit)).toEqual(['READY', 'READY', 'DEVELOPER', null])
})
