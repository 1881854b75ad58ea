import { type Auction, type AuctionNews, type OpenHouseTickerItem } from '@/domain/events'
import { makeListing } from '@/testing/fixtures'

import { createNewsDetector, type Reading } from './newsDetector'
import { useTabBarTickerStore } from './tickerStore'

const MINUTE = 60_000
const now = Date.now()
const publishedAgo = (minutes: number) => ({ publishedAt: new Date(now - minutes * MINUTE).toISOString() })
const listing = (id: number, fields = {}) => makeListing({ id, ...publishedAgo(900), ...fields })
const openHouse = (eventId: number, minutesAhead: number, spotsLeft = 3) =>
  ({ eventId, offerId: 1, title: 'Kawa', startsAt: now + minutesAhead * MINUTE, spotsLeft }) as OpenHouseTickerItem
const auction = (id: number, bidCount: number) =>
  ({ id, offerId: 1, title: 'Loft', price: 900_000, currency: 'PLN', bidCount }) as AuctionNews

const live = (id: number, bidCount: number) =>
  ({ ...auction(id, bidCount), status: 'LIVE', endsAt: Infinity }) as Auction

/** Returns the news that the last reading causes, after the earlier ones. */
function newsAfter(...readings: Reading[]) {
  const read = createNewsDetector()
  const news = readings.map(read).at(-1)!
  return news.map(({ tell }) => tell()?.bodyText.replace(/\s/g, ' '))
}

test.each<[string, Reading, Reading, (RegExp | undefined)[]]>([
  [
    'nothing from the first response of a source',
    {},
    { listings: [listing(1, publishedAgo(1))], openHouses: [openHouse(5, 10)] },
    [],
  ],
  [
    'new listings only if published in the last 15 minutes',
    { listings: [] },
    { listings: [listing(1, publishedAgo(10)), listing(2, publishedAgo(20)), listing(3, publishedAgo(-5))] },
    [/^Nowa nieruchomość! · /],
  ],
  [
    'a lower price with its percentage, but no small price drop',
    { listings: [listing(1, { priceAmount: 500_000 }), listing(2, { priceAmount: 500_000 })] },
    { listings: [listing(1, { priceAmount: 450_000 }), listing(2, { priceAmount: 499_600 })] },
    [/ · taniej o 10%, teraz 450 000 zł$/],
  ],
  [
    'a price drop below one per cent without its percentage',
    { listings: [listing(1, { priceAmount: 500_000 })] },
    { listings: [listing(1, { priceAmount: 499_000 })] },
    [/ · 499 000 zł$/],
  ],
  [
    'new open houses, and those within the next hour if the user can still reserve a visit',
    { openHouses: [openHouse(5, 50), openHouse(6, 50, 0), openHouse(7, 50), openHouse(8, 90)] },
    {
      openHouses: [openHouse(5, 50), openHouse(6, 50, 0), openHouse(7, 50), openHouse(8, 90), openHouse(9, 600)],
      reservedIds: new Set([7]),
    },
    [/^Pospiesz się! Zostało mniej niż 1 godzina · Kawa · wolne miejsca: 3$/, /^Uwaga! Dzień otwartych drzwi · Kawa$/],
  ],
  [
    "no urgent open house while the user's reservations are unknown",
    { openHouses: [openHouse(5, 50)] },
    { openHouses: [openHouse(5, 50)], reservedIds: null },
    [],
  ],
  [
    'new auctions and new bids, once each',
    { auctionTicker: [auction(1, 3), auction(2, 1)], liveAuctions: [] },
    { auctionTicker: [auction(1, 5), auction(2, 1), auction(3, 0)] },
    [/^Nowa oferta na licytacji! · Loft · aktualna cena 900 000 zł · 5 ofert$/, /^Uwaga! Licytacja na żywo · Loft/],
  ],
  [
    'a new bid from the newer of two auction lists',
    { auctionTicker: [auction(1, 3)], liveAuctions: [live(1, 3)] },
    { auctionTicker: [auction(1, 4)] },
    [/4 oferty$/],
  ],
])('reports %s', (_, before, after, lines) => {
  expect(newsAfter(before, after)).toEqual(lines.map(line => expect.stringMatching(line!)))
})

test('builds a message when its turn comes, and drops news that is outdated by then', () => {
  const read = createNewsDetector()
  read({ listings: [listing(1, { priceAmount: 500_000 }), listing(2, { priceAmount: 500_000 })] })
  const news = read({ listings: [listing(1, { priceAmount: 400_000 }), listing(2, { priceAmount: 400_000 })] })
  read({ listings: [listing(2, { priceAmount: 250_000 })] })
  const { enqueue, consumeNext, markInfoCycleDone } = useTabBarTickerStore.getState()
  useTabBarTickerStore.setState({ counts: { openHouses: 0, auctions: 2 } })
  enqueue([...news, ...news])
  expect(consumeNext()?.bodyText).toContain('taniej o 50%')
  // Hints take turns when there is no news, with a pause after each.
  expect([1, 2, 3, 4, 5].map(() => consumeNext()?.id)).toEqual([
    'info-live-panel',
    'info-radar',
    'info-auction-count',
    'info-test',
    'info-live-panel',
  ])
  markInfoCycleDone()
  expect(consumeNext()).toBeNull()
})
