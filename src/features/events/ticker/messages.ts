import { plural, t, type TextKey } from '@/core/i18n'
import { type AuctionNews, type OpenHouseTickerItem } from '@/domain/events'
import { formatOfferPropertyTypeLabel, type Listing } from '@/domain/listing'
import { formatAmountWithCurrency } from '@/domain/money'

/** What the message's button opens. */
export type TickerAction =
  | { type: 'offer'; offerId: number }
  | { type: 'open_house' | 'auction'; eventId: number; offerId: number }
  | { type: 'live_panel' }

export type TickerMessage = {
  id: string
  /** "immediate" for news, "info" for the hints between them. */
  priority: 'immediate' | 'info'
  bodyText: string
  ctaLabel: string
  action: TickerAction
}

type Part = string | false | null | undefined

const join = (parts: readonly Part[]) => parts.filter(Boolean).join(' · ')

const news = (id: string, parts: readonly Part[], cta: TextKey, action: TickerAction): TickerMessage => ({
  id,
  priority: 'immediate',
  bodyText: join(parts),
  ctaLabel: t(cta),
  action,
})

const titleOf = ({ title, propertyType }: Listing) =>
  title || formatOfferPropertyTypeLabel(propertyType, t, { empty: t('openHouse.calendar.defaultTitle') })

export const buildNewOfferMessage = (listing: Listing): TickerMessage =>
  news(
    `offer-new-${listing.id}`,
    [t('tabs.ticker.newPropertyHead'), titleOf(listing), listing.city, listing.district],
    'tabs.ticker.ctaCheck',
    { type: 'offer', offerId: listing.id },
  )

/** `percent` is 0 if it can't be calculated. The message then has only the new price. */
export function buildPriceDropMessage(listing: Listing, percent: number): TickerMessage {
  const { amount, currency } = listing.price
  const price = amount > 0 && formatAmountWithCurrency(amount, currency)
  const detail = price && percent > 0 ? t('tabs.ticker.priceDropDetail', { percent, price }) : price
  return news(
    `offer-drop-${listing.id}`,
    [t('tabs.ticker.priceDropHead'), titleOf(listing), listing.city, listing.district, detail],
    'tabs.ticker.ctaViewOffer',
    { type: 'offer', offerId: listing.id },
  )
}

const visit = ({ eventId, offerId }: OpenHouseTickerItem): TickerAction => ({ type: 'open_house', eventId, offerId })

export const buildOpenHouseNewMessage = (item: OpenHouseTickerItem): TickerMessage =>
  news(
    `oh-new-${item.eventId}`,
    [t('tabs.ticker.openHouseHead'), item.title, item.city, item.district],
    'tabs.ticker.ctaReserve',
    visit(item),
  )

export function buildOpenHouseUrgentMessage(item: OpenHouseTickerItem, hoursLeft: number): TickerMessage {
  const time = hoursLeft < 1 ? t('tabs.ticker.lessThanHour') : t('tabs.ticker.hoursLeft', { n: Math.round(hoursLeft) })
  const spots = t('tabs.ticker.spotsLeftShort', { n: item.spotsLeft })
  return news(
    `oh-urgent-${item.eventId}`,
    [t('tabs.ticker.hurryHead', { time }), item.title, item.city, item.district, spots],
    'tabs.ticker.ctaSignUpNow',
    visit(item),
  )
}

const auctionNews = (kind: string, head: TextKey, auction: AuctionNews, detail: string): TickerMessage => {
  const { id, offerId, title, city, district } = auction
  return news(`auc-${kind}-${id}`, [t(head), title, city, district, detail], 'tabs.ticker.ctaOutbid', {
    type: 'auction',
    eventId: id,
    offerId,
  })
}

const priceOf = ({ price, currency }: AuctionNews) => formatAmountWithCurrency(price, currency)

export const buildAuctionLiveMessage = (auction: AuctionNews): TickerMessage =>
  auctionNews('live', 'tabs.ticker.auctionHead', auction, t('tabs.ticker.auctionPriceNow', { price: priceOf(auction) }))

export const buildAuctionBidMessage = (auction: AuctionNews): TickerMessage =>
  auctionNews(
    'bid',
    'tabs.ticker.auctionBidHead',
    auction,
    t(plural(auction.bidCount, bidTexts), { price: priceOf(auction), bids: auction.bidCount }),
  )

const bidTexts = {
  one: 'tabs.ticker.auctionBidDetailOne',
  few: 'tabs.ticker.auctionBidDetailFew',
  many: 'tabs.ticker.auctionBidDetailMany',
} as const

/** Numbers of current events. */
export type LiveCounts = { openHouses: number; auctions: number }

/** Returns the hints in the order in which they show. */
export function buildInfoPool({ openHouses, auctions }: LiveCounts): TickerMessage[] {
  const hint = (id: string, bodyText: string, cta: TextKey): TickerMessage => ({
    id: `info-${id}`,
    priority: 'info',
    bodyText,
    ctaLabel: t(cta),
    action: { type: 'live_panel' },
  })
  const counted = [
    openHouses > 0 &&
      hint('open-house-count', t(plural(openHouses, openHouseTexts), { n: openHouses }), 'tabs.ticker.ctaReserve'),
    auctions > 0 && hint('auction-count', t(plural(auctions, auctionTexts), { n: auctions }), 'tabs.ticker.ctaOutbid'),
  ]
  return [
    hint('live-panel', t('tabs.ticker.infoLiveHint'), 'tabs.ticker.ctaOpenLive'),
    hint('radar', t('tabs.ticker.infoRadar'), 'tabs.ticker.ctaCheck'),
    ...counted.filter(message => message !== false),
    hint('test', t('tabs.liveTickerTest'), 'tabs.ticker.ctaOpenLive'),
  ]
}

const openHouseTexts = {
  one: 'tabs.ticker.infoOpenHouseCountOne',
  few: 'tabs.ticker.infoOpenHouseCountFew',
  many: 'tabs.ticker.infoOpenHouseCountMany',
} as const

const auctionTexts = {
  one: 'tabs.ticker.infoAuctionCountOne',
  few: 'tabs.ticker.infoAuctionCountFew',
  many: 'tabs.ticker.infoAuctionCountMany',
} as const
