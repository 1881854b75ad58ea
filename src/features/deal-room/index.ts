import { lazyWithPreload } from '@/ui'

export { useLostVisits } from './visit/useLostVisits'

/** Where a price is proposed, countered or accepted. */
export const BidActionModal = lazyWithPreload(async () => (await import('./bid/BidActionModal')).BidActionModal)

/** Where the date of a visit is proposed or moved. */
export const AppointmentActionModal = lazyWithPreload(
  async () => (await import('./visit/AppointmentActionModal')).AppointmentActionModal,
)
