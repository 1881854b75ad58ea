import Gavel from 'lucide-react-native/icons/gavel'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { serverTime, useAuctionBids, useHostAuctions, useLiveAuctions } from '@/data/auctions'
import { type Auction, formatHoursLeft } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { ListingRow } from '@/listing-ui'

import { EventHub, HUB_MS } from '../shared/EventHub'
import { formatBidCount, formatPlace } from '../shared/formatters'
import { AUCTION_COLOR } from './auctionColor'
import { Standing } from './Standing'

type Tab = 'discover' | 'host' | 'bids'

/** Running auctions, the user's own, and those with a bid of the user. */
export function AuctionHubScreen({ navigation }: RootScreenProps<'AuctionHub'>) {
  const { t } = useI18n()
  const [tab, setTab] = useState<Tab>('discover')
  const list = useTabList(tab)
  return (
    <EventHub
      title={t('auction.hub.title')}
      subtitle={t('auction.hub.subtitle')}
      icon={Gavel}
      color={AUCTION_COLOR}
      tabs={[
        { value: 'discover', title: t('auction.hub.tabDiscover'), empty: t('auction.hub.emptyDiscover') },
        { value: 'host', title: t('auction.hub.tabHost'), empty: t('auction.hub.emptyHost') },
        { value: 'bids', title: t('auction.hub.tabBids'), empty: t('auction.hub.emptyBids') },
      ]}
      tab={tab}
      onTabChange={setTab}
      createTitle={t('auction.hub.createCta')}
      onCreate={() => navigation.navigate('AuctionCreate')}
      {...list}
      keyOf={({ id }) => String(id)}
      renderItem={({ item: { auction } }) => (
        <View style={styles.row}>
          <AuctionRow auction={auction} onPress={eventId => navigation.navigate('AuctionEvent', { eventId })} />
        </View>
      )}
    />
  )
}

/** Only the open tab polls the service. */
function useTabList(tab: Tab) {
  const timing = (own: Tab) => ({ enabled: tab === own, refetchInterval: HUB_MS })
  const live = useLiveAuctions(timing('discover'))
  const hosted = useHostAuctions(timing('host'))
  const bids = useAuctionBids(timing('bids'))
  if (tab === 'bids') return { rows: bids.data, failure: bids.error, onRefresh: bids.refetch }
  const { data, error, refetch } = tab === 'host' ? hosted : live
  return { rows: data?.map(auction => ({ id: auction.id, auction })), failure: error, onRefresh: refetch }
}

function AuctionRow({ auction, onPress }: { auction: Auction; onPress: (id: number) => void }) {
  const { t } = useI18n()
  const { id, title, photo, status, price, currency, bidCount } = auction
  const time = formatHoursLeft(auction, serverTime())
  const note = [t(statusTexts[status]), formatBidCount(bidCount), time && t('auction.hub.timeLeft', { time })]
  return (
    <ListingRow
      id={id}
      title={title}
      photo={photo}
      icon={Gavel}
      place={formatPlace(auction)}
      highlight={t('auction.hub.currentPrice', { price: formatAmountWithCurrency(price, currency) })}
      note={note.filter(Boolean).join(' · ')}
      state={<Standing auction={auction} />}
      color={AUCTION_COLOR}
      onPress={onPress}
    />
  )
}

const statusTexts = {
  SCHEDULED: 'auction.hub.statusScheduled',
  LIVE: 'auction.hub.statusLive',
  ENDED: 'auction.hub.statusEnded',
  CANCELLED: 'auction.hub.statusEnded',
} as const

const styles = StyleSheet.create({ row: { paddingBottom: 10 } })
