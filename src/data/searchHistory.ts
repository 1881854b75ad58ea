import { request } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { type AdvancedFilters, type MapBounds } from '@/domain/search'

const ADDRESSES = [{ path: '/api/radar/search-history' }, { path: '/api/mobile/v1/radar/search-history' }]

/** Adds a search to the history, which shows administrators what buyers look for. Failures are ignored. */
export function logUserSearchEvent(source: string, makeFilters: (userId: number) => object, area: MapBounds | null) {
  const { user, token } = useAuthStore.getState()
  if (!user || !token) return
  const body = {
    userId: user.id,
    source,
    eventType: 'RADAR_SEARCH',
    searchedAt: new Date().toISOString(),
    ...makeFilters(user.id),
    ...(area && { lat: area.centerLat, lng: area.centerLng, radius: area.radiusKm }),
  }
  void request(ADDRESSES, { method: 'POST', triesAllEndpoints: true, token, body })
}

/** Skips searches without a place, price or size, which tell administrators nothing. */
export function logAdvancedMapSearch(search: AdvancedFilters) {
  const { transactionType, propertyType, city, districts, maxPrice, minPrice, minArea, maxArea, minRooms } = search
  const { locationMode, priceCurrency } = search
  const mapBounds = locationMode === 'MAP' ? search.mapBounds : null
  const saysSomething =
    city.trim() !== '' || districts.length > 0 || [maxPrice, minPrice, minArea, mapBounds].some(wish => wish !== null)
  if (!saysSomething) return
  const filters = {
    transactionType,
    propertyType: propertyType === 'ALL' ? null : propertyType,
    city,
    selectedDistricts: districts,
    maxPrice,
    minPrice,
    minArea,
    maxArea,
    minRooms,
    locationMode,
    mapBounds,
    // Prices without a currency count as PLN.
    ...(priceCurrency !== 'PLN' && { priceCurrency }),
  }
  logUserSearchEvent('advanced_search', () => filters, mapBounds)
}
