import { type JsonRecord, readText } from '@/core/read'

/** Street, district and city of a listing in one line; empty if its record has none. */
export const formatOfferLocationForCalendar = ({ street, district, city }: JsonRecord): string =>
  [street, district, city].map(readText).filter(Boolean).join(', ')
