import { type TextKey } from '@/core/i18n'
import { type TransactionType } from '@/domain/listing'

type Look = { title: TextKey; color: string }

const looks: Record<TransactionType, Look> = {
  RENT: { title: 'radar.home.transactionRent', color: '#0A84FF' },
  SELL: { title: 'radar.home.transactionSell', color: '#10b981' },
}

/** Rent is blue and sale green wherever listings show; one that names neither is for sale. */
export const transactionLook = (type: TransactionType | null): Look => looks[type ?? 'SELL']
