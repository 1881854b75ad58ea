import DoorOpen from 'lucide-react-native/icons/door-open'
import Gavel from 'lucide-react-native/icons/gavel'
import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { type Failure, failureText } from '@/core/api'
import { locateUser } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { navigate, navigationRef } from '@/core/navigation'
import { createPageCheck } from '@/core/pageCheck'
import { useLiveAuctions } from '@/data/auctions'
import { useOpenHouseReservations, useOpenHouseTicker } from '@/data/openHouses'
import { type Auction } from '@/domain/events'
import { type Position } from '@/domain/places'
import { ListPage, SegmentedControl, Sheet, Text } from '@/ui'

import { AUCTION_COLOR } from '../auctions/auctionColor'
import { useOpenHouseLiveStore } from '../openHouseLive'
import { formatLiveDistanceKm } from '../shared/formatters'
import { AuctionCard, EndedAuctionCard } from './AuctionCard'
import { type TypedBids } from './BidRow'
import { keepPlaces, reservedFirst, type Section, sectionToShow } from './liveLists'
import { OpenHouseCard } from './OpenHouseCard'

/** Polling interval for auctions, because bids may follow within seconds. */
const BIDS_MS = 5000

type LivePanelProps = { visible: boolean; onClose: () => void }

/** Current open houses and auctions. Users can bid without leaving the panel. */
export function LivePanel({ visible, onClose }: LivePanelProps) {
  const { t } = useI18n()
  const [section, choose] = useState<Section>('openHouse')
  const openHouses = useOpenHouseTicker()
  const auctions = useLiveAuctions({ refetchInterval: section === 'auction' ? BIDS_MS : false })
  const shownAuctions = useInPlace(auctions.data)
  const reservations = useOpenHouseReservations()
  const position = useOwnPosition()
  useCloseOnLeaving(onClose)
  const [typedBids] = useState<TypedBids>(() => new Map())

  const shown = sectionToShow(section, { openHouse: openHouses.data?.length, auction: shownAuctions?.length })
  if (shown !== section) choose(shown)

  const reservedIds = useMemo(() => new Set(reservations.data?.map(({ event }) => event.id)), [reservations.data])
  const items = useMemo(() => reservedFirst(openHouses.data, reservedIds), [openHouses.data, reservedIds])

  const distanceTo = (place: Position | null) => formatLiveDistanceKm(position, place)
  return (
    <Sheet
      isOpen={visible}
      onClose={onClose}
      title={t('openHouse.live.panelTitle')}
      subtitle={t('openHouse.live.panelSubtitleDual')}
      isTall
      canScroll={false}
    >
      <View style={styles.head}>
        <SegmentedControl
          options={[
            {
              value: 'openHouse',
              title: t('openHouse.live.sectionOpenHouse'),
              icon: DoorOpen,
              count: items?.length,
              countColor: 'accent',
            },
            {
              value: 'auction',
              title: t('openHouse.live.sectionAuction'),
              icon: Gavel,
              count: shownAuctions?.length,
              countColor: AUCTION_COLOR,
            },
          ]}
          value={shown}
          onChange={choose}
          ink={shown === 'auction' ? AUCTION_COLOR : 'accent'}
        />
        <Text variant="caption">
          {t(shown === 'auction' ? 'openHouse.live.auctionLead' : 'openHouse.live.openHouseLead')}
        </Text>
      </View>
      {/* Each list starts at its top. */}
      {shown === 'auction' ? (
        <Cards
          key="auction"
          rows={shownAuctions}
          failure={auctions.error}
          onRefresh={auctions.refetch}
          empty={{ icon: Gavel, title: t('openHouse.live.auctionEmpty') }}
          draw={auction => {
            const Card = auctions.data?.includes(auction) ? AuctionCard : EndedAuctionCard
            const distance = distanceTo(auction.position)
            return <Card auction={auction} distance={distance} typedBids={typedBids} onOpen={openAuction} />
          }}
        />
      ) : (
        <Cards
          key="openHouse"
          rows={items}
          failure={openHouses.error}
          onRefresh={openHouses.refetch}
          empty={{ icon: DoorOpen, title: t('openHouse.live.openHouseEmpty') }}
          draw={item => (
            <OpenHouseCard
              item={item}
              distance={distanceTo(item.position)}
              isReserved={reservedIds.has(item.eventId)}
              onOpen={openOpenHouse}
            />
          )}
        />
      )}
    </Sheet>
  )
}

/** Keeps auctions in their places while the panel is open. A bid is binding, so a tap must not hit another auction. */
function useInPlace(auctions: readonly Auction[] | undefined) {
  const [seen, setSeen] = useState({ auctions, rows: auctions })
  if (seen.auctions !== auctions) setSeen({ auctions, rows: keepPlaces(seen.rows, auctions) })
  return seen.rows
}

const openEvent = (route: 'OpenHouseEvent' | 'AuctionEvent') => (eventId: number) => {
  useOpenHouseLiveStore.getState().closePanel()
  navigate(route, { eventId })
}
const openOpenHouse = openEvent('OpenHouseEvent')
const openAuction = openEvent('AuctionEvent')

/** Closes the panel when another page opens, such as the sign-in, because the panel would cover it. */
function useCloseOnLeaving(onClose: () => void) {
  useEffect(() => {
    const isStillHere = createPageCheck()
    return navigationRef.addListener('state', () => {
      if (!isStillHere()) onClose()
    })
  }, [onClose])
}

function useOwnPosition(): Position | null {
  const [position, setPosition] = useState<Position | null>(null)
  useEffect(() => {
    let isOpen = true
    void locateUser({ mayAsk: true }).then(found => {
      if (isOpen && found) setPosition({ lat: found.latitude, lng: found.longitude })
    })
    return () => {
      isOpen = false
    }
  }, [])
  return position
}

type CardsProps<Row> = {
  rows: readonly Row[] | undefined
  failure: Failure | null
  onRefresh: () => Promise<unknown>
  empty: { icon: typeof Gavel; title: string }
  draw: (row: Row) => ReactNode
}

const Cards = <Row extends { id: number }>({ rows, failure, draw, ...list }: CardsProps<Row>) => (
  <ListPage
    rows={rows}
    keyOf={({ id }) => String(id)}
    failure={failure && failureText(failure)}
    renderItem={({ item }) => <View style={styles.card}>{draw(item)}</View>}
    contentContainerStyle={styles.list}
    {...list}
  />
)

const styles = StyleSheet.create({
  head: { gap: 10, paddingHorizontal: 20, paddingVertical: 10 },
  list: { paddingHorizontal: 20, paddingBottom: 24 },
  card: { paddingBottom: 12 },
})
