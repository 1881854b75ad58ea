import { type TransactionType } from '@/domain/listing'

/** To buy is green, to rent blue; a listing that names neither is for sale. By name, so that texts get a readable shade. */
export const dealColor = (type: TransactionType | null) => (type === 'RENT' ? 'info' : 'success')
