import { useDeferredValue, useEffect, useMemo, useState } from 'react'
import { useStore } from 'zustand'

import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { withTimeoutOrNull } from '@/core/wait'
import { logAdvancedMapSearch } from '@/data/searchHistory'
import { countryFieldsFromGeocodedPlace, REST_OF_COUNTRY_CITY } from '@/domain/places'
import { answerAreaRequest, useShownCalibration } from '@/features/radar'
import { haptic } from '@/platform/haptics'
import { deviceLocation } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

import { useHomeListings } from '../state/homeListings'
import { useHomeStore } from '../state/homeStore'
import { commonPlace, listingsWithin, placeNameAt } from './placeName'
import { type PickPurpose } from './usePickPurpose'

const STILL_MS = 260

/** Short, because the area can also be named after its listings. */
const PATIENCE_MS = 4000

const findPlace = async (point: MapPoint) =>
  (await withTimeoutOrNull(deviceLocation.reverseGeocode(point), PATIENCE_MS))?.[0] ?? null

/** The area under the lens, and the action that applies it. */
export function useAreaPick(purpose: PickPurpose) {
  const store = useHomeStore()
  const lens = useStore(store.lens)
  const { center, radiusKm } = useDeferredValue(lens)
  const { catalogue } = useHomeListings()
  const radarCity = useShownCalibration().filters.city.trim()
  const locality = useLocality(lens.center)
  const inArea = useMemo(() => listingsWithin(catalogue, center, radiusKm), [catalogue, center, radiusKm])

  const nameWithout = (listings: typeof inArea) =>
    commonPlace(listings) || (radarCity === REST_OF_COUNTRY_CITY ? '' : radarCity) || t('radar.home.selectedArea')

  const { isBusy, run: apply } = useTask(async isCurrent => {
    const { center: middle, radiusKm: radius } = store.lens.getState()
    const place = await findPlace(middle)
    if (!isCurrent()) return
    const mapBounds = { centerLat: middle.latitude, centerLng: middle.longitude, radiusKm: radius }
    const name = place && placeNameAt(middle, place)
    const city = name || locality || nameWithout(listingsWithin(catalogue, middle, radius))
    if (purpose === 'RADAR') {
      answerAreaRequest({ mapBounds, city, ...countryFieldsFromGeocodedPlace(place) })
    } else {
      const { draft } = store.getState().searchSheet
      const search = { ...draft, locationMode: 'MAP' as const, mapBounds, city, districts: [] }
      logAdvancedMapSearch(search)
      store.applySearch(search)
    }
    haptic('success')
  })

  return {
    isMoving: lens.isMoving,
    radiusKm,
    count: inArea.length,
    locality: locality || nameWithout(inArea),
    isBusy,
    apply: () => void apply(),
    goBack: () => (purpose === 'RADAR' ? answerAreaRequest(null) : store.leavePick()),
  }
}

/** Returns the name of the place in the centre, once the map has been still for a moment. */
function useLocality({ latitude, longitude }: MapPoint): string {
  const [locality, setLocality] = useState('')
  useEffect(() => {
    let isCurrent = true
    const timer = setTimeout(async () => {
      const point = { latitude, longitude }
      const place = await findPlace(point)
      const name = place && placeNameAt(point, place)
      if (isCurrent && name) setLocality(name)
    }, STILL_MS)
    return () => {
      isCurrent = false
      clearTimeout(timer)
    }
  }, [latitude, longitude])
  return locality
}
