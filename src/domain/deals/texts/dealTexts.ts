import { type DateForm, formatDate } from '@/core/dates'
import { t } from '@/core/i18n'

import { formatLocationLabel } from '../../places'
import { formatPolishNumber } from '../../polishNumber'
import { type Deal, type DealCounterparty } from '../deal/deal'
import { dealEventEntries, type DealMessage } from '../messages/dealMessage'

/**
 * Always in Polish, because both sides must read the same date: "01/02" would send one of them to the visit a month
 * early.
 */
export const formatDealDate = (moment: Parameters<typeof formatDate>[0], form: DateForm): string | null =>
  formatDate(moment, form, 'pl')

// These return texts in the language at the time of the call.

/** `names` has the names that the deals lack. */
export function counterpartyName({ id, name }: DealCounterparty, names?: ReadonlyMap<number, string>): string {
  if (id === null) return name || t('dealroom.user.noData')
  return name || names?.get(id) || t('dealroom.user.numbered', { id })
}

/** "Jan" for "Jan Kowalski". A name that ends with a user's number stays whole. */
export const shortNameOf = (name: string): string => (/#\d+$/.test(name) ? name : name.split(' ')[0]!)

export const getReadableDealTitle = ({ title, offerId }: Deal): string =>
  title || (offerId ? t('dealroom.activity.offerNumbered', { id: offerId }) : t('dealroom.activity.offerNegotiation'))

/** "Kraków, Krowodrza  |  3 pok. • 54 m²" */
export function buildOfferSummaryLine({ city, district, rooms, area }: Deal): string {
  const facts = [
    rooms > 0 && `${rooms}\u00A0${t('radar.plural.roomsSuffix')}`,
    area > 0 && `${Math.round(area)}\u00A0m²`,
  ]
  const parts = [formatLocationLabel(city, district, ''), facts.filter(Boolean).join(' • ')]
  return parts.filter(Boolean).join('  |  ') || t('dealroom.location.noDescription')
}

type StackContactMeta = { kind: 'appointment' | 'price' | 'other'; text: string; time: string }

/** The latest step of the negotiation, for the tab of a deal in a stack. */
export function getStackContactMeta(deal: Deal, messages: readonly DealMessage[]): StackContactMeta {
  const newest = dealEventEntries(messages).at(-1)
  const timeText = (moment: number) => formatDealDate(moment || null, 'dayMonthAndTime') ?? '-'
  if (!newest) {
    return { kind: 'other', text: t('dealroom.activity.contactInDeal'), time: timeText(deal.updatedAt) }
  }
  const { entity, amount } = newest.event
  const time = timeText(newest.createdAt)
  return entity === 'BID'
    ? { kind: 'price', text: t('dealroom.activity.offerAmount', { amount: formatPolishNumber(amount) }), time }
    : { kind: 'appointment', text: t('dealroom.activity.appointmentNegotiation'), time }
}
