/*
 * Checks that percentage and amount stay in agreement while a commission draft is committed,
 * stepped, switched between its two fields or given another price.
 */
import {
  adjustCommission,
  commissionAmountBesidePercent,
  commitCommissionAmountDraft,
  commitCommissionPercentDraft,
  declareCommission,
  switchCommissionMode,
} from './commissionDraft'

/**
 * Makes 1% equal 10 000, so the expected amounts are easy to follow.
 */
const PRICE = '1000000'
const typed = (percent: string, amount = '') => ({ percent, amount })

// "0,3" is raised to the minimum, while the unreadable "1,2,3" stays as typed and gets no amount.
test.each([
  ['3', '3', '30000'],
  ['1,', '1', '10000'],
  ['0,3', '0,5', '5000'],
  ['1,13', '1,13', '11300'],
  ['0', '0', '0'],
  ['1,2,3', '1,2,3', ''],
  [' ', '', ''],
])('commits the typed percentage %j as %j, with the amount %j', (percent, kept, amount) => {
  expect(commitCommissionPercentDraft(typed(percent), PRICE)).toEqual({ percent: kept, amount })
})

// In the last case 8333 is 2.5% of 333 333, rounded. Computing back from it would give 2,4999.
test.each([
  ['a committed amount sets the percentage', typed('2,5', '37000'), PRICE, typed('3,7', '37000')],
  ['an empty amount removes the commission', typed('2,5', ' '), PRICE, typed('', '')],
  ['an amount without a price changes nothing', typed('2,5', '37000'), '', typed('2,5', '37000')],
  ['an amount that was rounded from the percentage keeps it', typed('2,5', '8333'), '333333', typed('2,5', '8333')],
])('%s', (_, draft, price, kept) => {
  expect(commitCommissionAmountDraft(draft, price)).toEqual(kept)
})

test('changes the percentage in steps of a quarter, and from the minimum straight to 0', () => {
  // The amount "99" is stale on purpose: a step has to replace it.
  const step = (percent: string, by: number) => adjustCommission(typed(percent, '99'), by, PRICE)
  // 1.13 + 0.25 is 1.38, which rounds to 1.5. The unreadable text starts from the default of 2.5.
  const up = ['0', '1,13', '1,2,3'].map(percent => step(percent, 0.25).percent)
  const down = ['0,75', '0,5', '0,4', '0'].map(percent => step(percent, -0.25).percent)
  expect([up, down]).toEqual([
    ['0,5', '1,5', '2,75'],
    ['0,5', '0', '0', '0'],
  ])
  expect(step('0,5', -0.25).amount).toBe('0')
})

test('recomputes the amount if the percentage or the price has changed', () => {
  // 25 000 is 1.25% of the new price, so the amount is computed again from 2.5%.
  expect(commissionAmountBesidePercent(typed('2,5', '25000'), '2000000')).toBe('50000')
  // 37 001 is exactly 3.7001% of the price, so the typed amount stays.
  expect(commissionAmountBesidePercent(typed('3,7001', '37001'), PRICE)).toBe('37001')
  expect(commissionAmountBesidePercent(typed('2,5'), PRICE)).toBe('')
})

test('switching between percentage and amount keeps the commission', () => {
  for (const [percent, price] of [
    ['2,5', '333333'],
    ['0', PRICE],
    ['2,5', ''],
  ] as const) {
    // Without a price, the third case changes nothing but the mode.
    const asAmount = switchCommissionMode(typed(percent, ''), 'amount', price)
    expect(switchCommissionMode(asAmount, 'percent', price).percent).toBe(percent)
  }
  // Saved in this mode, an empty amount would remove the commission.
  expect(declareCommission({ ...typed(''), mode: 'amount' }, 2.5, PRICE).amount).toBe('25000')
})
