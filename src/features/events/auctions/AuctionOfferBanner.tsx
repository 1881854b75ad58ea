import Gavel from 'lucide-react-native/icons/gavel'

import { plural, useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useOfferAuction } from '@/data/auctions'
import { formatAmountWithCurrency } from '@/domain/money'

import { EventBanner } from '../shared/EventBanner'
import { formatOpenHouseLiveDateShort } from '../shared/formatters'
import { AUCTION_COLOR } from './auctionColor'
import { LiveMark } from './LiveMark'

/** Shows a running or upcoming auction on the page of its listing. */
export function AuctionOfferBanner({ offerId }: { offerId: number }) {
  const { t } = useI18n()
  const auction = useOfferAuction(offerId)
  if (!auction) return null
  const { id, status, startsAt, price, currency, bidCount } = auction
  return (
    <EventBanner
      icon={Gavel}
      color={AUCTION_COLOR}
      title={t('auction.offerBanner.title')}
      mark={status === 'LIVE' && <LiveMark auction={auction} />}
      text={
        status === 'LIVE'
          ? t(plural(bidCount, liveTexts), { price: formatAmountWithCurrency(price, currency), bids: bidCount })
          : t('auction.offerBanner.subtitleScheduled', { date: formatOpenHouseLiveDateShort(startsAt) })
      }
      action={t('auction.offerBanner.cta')}
      onPress={() => navigate('AuctionEvent', { eventId: id })}
    />
  )
}

const liveTexts = {
  one: 'auction.offerBanner.subtitleLiveOne',
  few: 'auction.offerBanner.subtitleLiveFew',
  many: 'auction.offerBanner.subtitleLiveMany',
} as const
