import { toUpperText } from '@/core/values'

import { type TransactionType } from './listing'

const transactionTypes = new Map<string, TransactionType>([
  ['RENT', 'RENT'],
  ['RENTAL', 'RENT'],
  ['LEASE', 'RENT'],
  ['SELL', 'SELL'],
  ['SALE', 'SELL'],
  ['SOLD', 'SELL'],
  ['BUY', 'SELL'],
])

/** Null for an unknown value. */
export const readTransactionType = (value: unknown): TransactionType | null =>
  transactionTypes.get(value as string) ?? transactionTypes.get(toUpperText(value)) ?? null
