import { useEffect } from 'react'

import { useDeals } from '@/data/deals'
import { isSoldToAnother } from '@/domain/deals'

import { cancelPresentationTwoHourReminder } from './reminder'

/**
 * Cancels the reminders of visits to homes that were sold to another buyer, even if the deal's chat is never opened.
 */
export function useLostVisits() {
  const deals = useDeals({ during: 'mounted' }).data ?? []
  const lostIds = deals.filter(({ status }) => isSoldToAnother(status)).map(({ id }) => id)
  const key = lostIds.join()
  useEffect(() => {
    for (const dealId of lostIds) void cancelPresentationTwoHourReminder(dealId)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the key stands for the ids
  }, [key])
}
