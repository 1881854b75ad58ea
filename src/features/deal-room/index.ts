import { lazyWithPreload } from '@/ui'

export { useLostVisits } from './visit/useLostVisits'

/** Dialog to propose, counter or accept a price. */
export const BidActionModal = lazyWithPreload(async () => (await import('./bid/BidActionModal')).BidActionModal)

/** Dialog to propose or change the date of a visit. */
export const AppointmentActionModal = lazyWithPreload(
  async () => (await import('./visit/AppointmentActionModal')).AppointmentActionModal,
)
