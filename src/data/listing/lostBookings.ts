import { t } from '@/core/i18n'
import { useUserQuery } from '@/core/query'

import { type Bookings, fetchBookings } from './fetchBookings'

const alerts = 'profile.myOffers.alerts'

function describe({ bids, visits }: Bookings): string {
  const losses = [
    bids > 0 && t(`${alerts}.endsBids`, { count: bids }),
    visits > 0 && t(`${alerts}.endsVisits`, { count: visits }),
  ].filter(Boolean)
  return losses.length > 0 ? [t(`${alerts}.endsToo`), ...losses].join('\n') : ''
}

/** Tells the owner which bids and visits would end with the listing. Empty if there are none, or the request fails. */
export const describeLostBookings = async (offerId: number): Promise<string> => describe(await fetchBookings(offerId))

/** `describeLostBookings` for a dialog that is already open. */
export function useLostBookings(offerId: number | null): string {
  const { data } = useUserQuery<Bookings>({
    key: ['booked', offerId],
    load: async () => ({ ok: true, value: await fetchBookings(offerId!) }),
    enabled: offerId !== null,
  })
  return data ? describe(data) : ''
}
