import { isRecord } from '@/core/read'
import { type Offer } from '@/domain/listing'

/** The new list with the earlier records in it wherever they say the same: what hangs on a record needn't be redone. */
export function reuseEqualRecords(earlier: readonly Offer[], offers: readonly Offer[]): Offer[] {
  const known = new Map(earlier.map(offer => [offer.id, offer]))
  return offers.map(offer => {
    const before = known.get(offer.id)
    return before && isEqualJson(before, offer) ? before : offer
  })
}

function isEqualJson(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (Array.isArray(a))
    return Array.isArray(b) && a.length === b.length && a.every((item, i) => isEqualJson(item, b[i]))
  if (!isRecord(a) || !isRecord(b)) return false
  const names = Object.keys(a)
  return names.length === Object.keys(b).length && names.every(name => isEqualJson(a[name], b[name]))
}
