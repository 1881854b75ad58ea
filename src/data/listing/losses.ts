import { t } from '@/core/i18n'
import { useUserQuery } from '@/core/query'

import { loadBooked } from './loadBooked'

const alerts = 'profile.myOffers.alerts'

/** For its owner: what others have booked and would lose with the listing. Empty for nothing, and when nobody answers. */
export async function describeLosses(offerId: number): Promise<string> {
  const { bids, visits } = await loadBooked(offerId)
  const losses = [
    bids > 0 && t(`${alerts}.endsBids`, { count: bids }),
    visits > 0 && t(`${alerts}.endsVisits`, { count: visits }),
  ].filter(Boolean)
  return losses.length > 0 ? [t(`${alerts}.endsToo`), ...losses].join('\n') : ''
}

/** The same for a question that is on the screen already. */
export const useLosses = (offerId: number | null): string =>
  useUserQuery<string>({
    key: ['losses', offerId],
    load: async () => ({ ok: true, value: await describeLosses(offerId!) }),
    enabled: offerId !== null,
  }).data ?? ''
