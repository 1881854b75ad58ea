import Images from 'lucide-react-native/icons/images'
import { useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { FlatList, type ListRenderItem, RefreshControl, StyleSheet, useWindowDimensions, View } from 'react-native'

import { failureText } from '@/core/api'
import { useScreenFocus, useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type MapListing } from '@/domain/listing'
import { makeSpot } from '@/domain/places'
import { haptic } from '@/platform/haptics'
import {
  Button,
  EmptyState,
  PressGuard,
  PressGuardExempt,
  Spinner,
  useBackHandler,
  useTabBarInset,
  withHaptic,
} from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { useHomeListings } from '../state/homeListings'
import { useHome, useHomeStore } from '../state/homeStore'
import { isWholeGallery, WHOLE_GALLERY } from './galleryChoice'
import { GALLERY_EDGE, GalleryHeader, INDIGO } from './GalleryHeader'
import { GalleryTile } from './GalleryTile'
import { GALLERY_PAGE_SIZE, Pager } from './Pager'
import { useGalleryListings } from './useGalleryListings'

const GAP = 10
const WIDEST = 760

/** The market as a grid of photos in two columns, divided into pages. */
export function Gallery({ navigation }: Pick<RadarHomeProps, 'navigation'>) {
  const { showMap } = useHomeStore()
  useBackHandler(useScreenFocus() ? showMap : undefined)
  const listings = useGalleryListings()
  const choice = useHome(state => state.gallery)
  const search = useHome(state => state.search)
  const position = useHome(state => state.position)
  const { reload, failure, isLooking } = useHomeListings()
  const isCounted = listings.length > 0 || (!failure && !isLooking)
  const { isBusy: isReloading, run: runReload } = useTask(async () => void (await reload()))
  const list = useRef<FlatList<MapListing>>(null)

  const [wantedPage, setPage] = useState(1)
  // Changes on the market don't turn the page, unless it no longer exists.
  const page = Math.min(wantedPage, Math.max(1, Math.ceil(listings.length / GALLERY_PAGE_SIZE)))
  const listKey = JSON.stringify([choice, search])
  const [pagedKey, setPagedKey] = useState(listKey)
  if (pagedKey !== listKey) {
    setPagedKey(listKey)
    setPage(1)
  }
  const shown = useMemo(
    () => listings.slice((page - 1) * GALLERY_PAGE_SIZE, page * GALLERY_PAGE_SIZE),
    [listings, page],
  )
  const goToPage = useCallback((next: number) => {
    haptic('selection')
    setPage(next)
  }, [])
  // Each page starts at its top, however it was opened.
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: true }), [page])

  const width = Math.min(useWindowDimensions().width, WIDEST)
  const paddingBottom = useTabBarInset() + 20
  const tileWidth = (width - 2 * GALLERY_EDGE - GAP) / 2
  const here = useMemo(() => position && makeSpot(position.latitude, position.longitude), [position])
  const open = useCallback(
    (listing: MapListing) => {
      haptic('selection')
      navigation.navigate('OfferDetail', { id: listing.id })
    },
    [navigation],
  )
  const renderTile = useCallback<ListRenderItem<MapListing>>(
    ({ item }) => <GalleryTile listing={item} width={tileWidth} here={here} onOpen={open} />,
    [tileWidth, here, open],
  )

  return (
    <PressGuard rows={shown} keyOf={({ id }) => String(id)}>
      <FlatList
        scrollsToTop={false}
        ref={list}
        data={shown}
        renderItem={renderTile}
        // Keys by index reuse the tiles for the next page's listings, which is faster than mounting new ones.
        keyExtractor={(_, index) => String(index)}
        numColumns={2}
        columnWrapperStyle={styles.row}
        initialNumToRender={10}
        maxToRenderPerBatch={12}
        windowSize={8}
        ListHeaderComponent={
          <PressGuardExempt>
            <GalleryHeader count={isCounted ? listings.length : null} />
          </PressGuardExempt>
        }
        ListEmptyComponent={<Nothing onReload={() => void runReload()} />}
        ListFooterComponent={
          listings.length > GALLERY_PAGE_SIZE ? <Pager page={page} total={listings.length} onGo={goToPage} /> : null
        }
        refreshControl={
          <RefreshControl refreshing={isReloading} onRefresh={() => void runReload()} tintColor={INDIGO} />
        }
        contentContainerStyle={[styles.content, { width, paddingBottom }]}
      />
    </PressGuard>
  )
}

/** Says why the gallery is empty, and offers a way on. */
function Nothing({ onReload }: { onReload: () => void }) {
  const { t } = useI18n()
  const { failure, isLooking } = useHomeListings()
  const choice = useHome(state => state.gallery)
  const { changeGallery } = useHomeStore()
  if (isLooking) return <Spinner size="large" />
  return (
    <EmptyState
      icon={Images}
      title={t('radar.home.galleryEmptyTitle')}
      text={failure ? failureText(failure) : t('radar.home.galleryEmptyBody')}
      action={
        <View style={styles.ways}>
          {failure && (
            <Button title={t('radar.home.galleryReload')} color={INDIGO} onPress={withHaptic('selection', onReload)} />
          )}
          {!isWholeGallery(choice) && (
            <Button
              title={t('radar.home.galleryClearFilters')}
              kind="soft"
              color={INDIGO}
              onPress={withHaptic('selection', () => changeGallery(WHOLE_GALLERY))}
            />
          )}
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  content: { alignSelf: 'center', paddingHorizontal: GALLERY_EDGE },
  row: { gap: GAP, marginBottom: 14 },
  ways: { gap: 10 },
})
