import { type JsonRecord, readText } from '@/core/read'

/** Where to meet, in one line: street, district and city of a listing's record; empty where it names none. */
export const formatOfferLocationForCalendar = ({ street, district, city }: JsonRecord): string =>
  [street, district, city].map(readText).filter(Boolean).join(', ')
