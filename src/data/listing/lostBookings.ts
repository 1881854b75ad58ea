import { t } from '@/core/i18n'
import { useUserQuery } from '@/core/query'

import { type Bookings, fetchBookings } from './fetchBookings'

const alerts = 'profile.myOffers.alerts'

function describe({ bids, visits, reservedFor }: Bookings): string {
  const losses = [
    reservedFor && t(`${alerts}.endsReservation`, { name: reservedFor }),
    bids > 0 && t(`${alerts}.endsBids`, { count: bids }),
    visits > 0 && t(`${alerts}.endsVisits`, { count: visits }),
  ].filter(Boolean)
  return losses.length > 0 ? [t(`${alerts}.endsToo`), ...losses].join('\n') : ''
}

/**
 * Tells the owner what others would lose with the listing, or with its sale or reservation in the deal `dealId`. Empty
 * if nothing, or if the request fails.
 */
export const describeLostBookings = async (offerId: number, dealId?: number): Promise<string> =>
  describe(await fetchBookings(offerId, dealId))

/** `describeLostBookings` for a dialog that is already open. */
export function useLostBookings(offerId: number | null, dealId: number | null): string {
  const { data } = useUserQuery<Bookings>({
    key: ['booked', offerId, dealId],
    load: async () => ({ ok: true, value: await fetchBookings(offerId!, dealId) }),
    enabled: offerId !== null,
  })
  return data ? describe(data) : ''
}
