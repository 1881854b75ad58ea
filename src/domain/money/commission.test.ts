/*
 * Follows a commission from typed text through validation, conversion, previews and labels to its
 * display in a listing's or another currency. Refusal messages and amounts are compared as literal
 * Polish texts, so changed translations or number formats fail here too. The last test covers the
 * account check from `agentAccounts`.
 */
import { isAgentCommissionAccount } from './agentAccounts'
import {
  computeAgentCommissionAmount,
  describeOfferAgentCommission,
  extractAgentCommissionPercent,
  formatCommissionAmountForDisplay,
  formatPercentLabel,
  parseOfferNumeric,
  previewAmountFromPercentDraft,
  resolveAgentCommissionPercentForSave,
  shouldWarnCommissionPercentDraft,
  validateAgentCommissionPercent,
} from './commission'

// 2.123456 shows the rounding to four decimals, "150" the absence of a maximum, and "2,5%" that a
// sign behind the number is refused.
test.each([
  ['0,0', 0],
  ['0,5', 0.5],
  [2.123456, 2.1235],
  ['150', 150],
  ['0,25', 'OUT_OF_RANGE'],
  [-1, 'OUT_OF_RANGE'],
  ['  ', 'EMPTY'],
  [null, 'EMPTY'],
  ['2,5%', 'INVALID_NUMBER'],
])('validates the percentage %j as %s', (typed, expected) => {
  const result = validateAgentCommissionPercent(typed)
  expect(result.ok ? result.percent : result.errorCode).toBe(expected)
})

test('converts a typed amount to a percentage of the price, and validates that', () => {
  // The percentage "9" is a decoy: in amount mode it must not reach the result.
  const save = (priceRaw: string, amountRaw: string) =>
    resolveAgentCommissionPercentForSave({ mode: 'amount', percentRaw: '9', priceRaw, amountRaw })
  expect(save('500 000 zł', '12 500,00 zł')).toEqual({ ok: true, percent: 2.5 })
  // 1000 of 500 000 is 0.2%, which lies between 0 and the minimum.
  expect(save('500000', '1000')).toMatchObject({
    errorCode: 'OUT_OF_RANGE',
    message: 'Prowizja agenta: 0% (bez prowizji) albo co najmniej 0,5% ceny ofertowej.',
  })
  const missing = { errorCode: 'INVALID_NUMBER', message: 'Podaj kwotę prowizji i cenę oferty.' }
  expect(save('0', '1000')).toMatchObject(missing)
  expect(save('500000', '')).toMatchObject(missing)
})

test('previews the amount while the percentage is typed, and warns only after that', () => {
  const preview = ['2,', ',5', '', '2,5'].map(text => previewAmountFromPercentDraft('100 000', text))
  // "2," counts as 2%, but ",5" gives 0 until a digit stands before the comma.
  expect(preview).toEqual([2000, 0, 0, 2500])
  const warns = ['2,', '0', '0,3', 'abc', ' '].map(text => shouldWarnCommissionPercentDraft(text, { isFocused: false }))
  expect(warns).toEqual([false, false, true, true, false])
  expect(shouldWarnCommissionPercentDraft('0,3', { isFocused: true })).toBe(false)
})

test('parses amounts with a currency, and rounds percentage labels to quarters', () => {
  expect(['12 500,50 zł', 'abc', '', null, 7].map(parseOfferNumeric)).toEqual([12_500.5, NaN, NaN, NaN, 7])
  // 2.6 is 10.4 quarters, so it falls to 10 (2,5%); 2.875 is 11.5 quarters and rises to 12 (3%).
  expect([2.5, 2.25, 3, 2.6, 2.875, 0.1, NaN].map(formatPercentLabel)).toEqual([
    '2,5%',
    '2,25%',
    '3%',
    '2,5%',
    '3%',
    '0%',
    '—',
  ])
  expect(computeAgentCommissionAmount('1000', null)).toBe(0)
})

test("reads a listing's commission, and shows its amount in the display currency", () => {
  // A blank or negative value doesn't end the search: the next field name is tried.
  expect(extractAgentCommissionPercent({ agentCommissionPercent: ' ', commissionPercent: 3 })).toBe(3)
  expect(extractAgentCommissionPercent({ agentCommissionPercent: -1, commission_percent: '2' })).toBe(2)
  // Without a price, a commission above 0 can't be described, whereas 0% can.
  expect(describeOfferAgentCommission({ commissionPercent: 2 })).toBeNull()
  expect(describeOfferAgentCommission({ commissionPercent: 0 })).toMatchObject({ isZero: true, amountLabel: '0 PLN' })
  // 1% of 30 is 0.3, which rounds to 0 and would look like no commission.
  expect(describeOfferAgentCommission({ commissionPercent: 1, price: 30 })).toMatchObject({ amountLabel: '< 1 PLN' })
  expect(
    describeOfferAgentCommission({
      commissionPercent: 2.5,
      price: 500_000,
      companyName: '',
      owner: { companyName: ' Dom ' },
    }),
  ).toEqual({
    percent: 2.5,
    amount: 12_500,
    percentLabel: '2,5%',
    amountLabel: '12\u00a0500 PLN',
    companyName: 'Dom',
    isZero: false,
  })

  const price = { amount: 100_000, currency: 'EUR', servicePln: 431_000 } as const
  // 2.5% of the service's 431 000 PLN. Converting 100 000 EUR at 4.32 would give 10 800 instead.
  expect(formatCommissionAmountForDisplay(2.5, price, 'PLN', 4.32)).toBe('10\u00a0775 zł')
  expect(formatCommissionAmountForDisplay(2.5, price, 'LISTING', 4.32)).toBe('2500 €')
  expect(formatCommissionAmountForDisplay(0, price, 'EUR', 4.32)).toBe('0 €')
  const rent = { amount: 2500, currency: 'EUR', servicePln: 10_800 } as const
  // 2.5% of 2500 EUR is 62.5, rounded to 63; converting that would give 272 zł, not 270.
  expect(formatCommissionAmountForDisplay(2.5, rent, 'PLN', 4.32)).toBe('270 zł')
})

test('isAgentCommissionAccount accepts agents, agencies and partners', () => {
  const users = [{ role: 'agent' }, { role: 'PRO PARTNER' }, { planType: 'agency_plus' }, { partner: true }]
  expect(users.map(isAgentCommissionAccount)).toEqual([true, true, true, true])
  // The flags have to be exactly `true`, so 1 doesn't count.
  expect([{ role: 'PRIVATE', isPartner: 1 }, null].map(isAgentCommissionAccount)).toEqual([false, false])
})
