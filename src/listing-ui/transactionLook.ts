import { type TextKey } from '@/core/i18n'
import { type TransactionType } from '@/domain/listing'

type Look = { title: TextKey; color: string }

const looks: Record<TransactionType, Look> = {
  RENT: { title: 'radar.home.transactionRent', color: '#0A84FF' },
  SELL: { title: 'radar.home.transactionSell', color: '#10b981' },
}

/** Blue for rent and green for sale, on every screen. Listings without a type are for sale. */
export const transactionLook = (type: TransactionType | null): Look => looks[type ?? 'SELL']
