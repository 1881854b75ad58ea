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

/** For its owner: what others have booked and would lose with the listing. Empty for nothing, and when nobody answers. */
export const describeLostBookings = async (offerId: number): Promise<string> => describe(await fetchBookings(offerId))

/** The same for a question that is on the screen already. */
export function useLostBookings(offerId: number | null): string {
  const { data } = useUserQuery<Bookings>({
    key: ['booked', offerId],
    load: async () => ({ ok: true, value: await fetchBookings(offerId!) }),
    enabled: offerId !== null,
  })
  return data ? describe(data) : ''
}
