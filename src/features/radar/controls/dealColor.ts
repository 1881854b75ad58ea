import { type TransactionType } from '@/domain/listing'

/**
 * Green for sale, blue for rent; null counts as sale. Returns a theme colour name, so that texts get a readable shade.
 */
export const dealColor = (type: TransactionType | null) => (type === 'RENT' ? 'info' : 'success')
