import Lock from 'lucide-react-native/icons/lock'
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'

import { runAfterInteractions } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type ListingAnswer } from '@/data/listing'
import { usePublicProfile } from '@/data/people'
import { type ClosingNotice, type Listing } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { settings } from '@/settings'
import { Banner, Skeleton, type Theme, Touchable, useStyles } from '@/ui'

import { BottomBar } from './bar/BottomBar'
import { ListingFacts, SHEET_EDGE } from './facts/ListingFacts'
import { SheetHead } from './head/SheetHead'
import { SwipeHint } from './head/SwipeHint'
import { ListingHero } from './hero/ListingHero'
import { ListingTopBar } from './hero/ListingTopBar'
import { TopShade } from './hero/TopShade'
import { useHeroHeight } from './hero/useHeroHeight'
import { LoadingNotice } from './load/LoadingNotice'
import { type OfferPage, OfferPageContext } from './load/offerPage'
import { MoreMenu } from './menu/MoreMenu'
import { MemoryBoxes } from './negotiation/MemoryBoxes'
import { Explanations } from './price/Explanations'
import { PhotoGallery } from '.'

type OfferContentProps = {
  answer: ListingAnswer & { listing: Listing }
  isOwner: boolean
  /** Set only for administrators, who can also see ended listings. */
  closing: ClosingNotice | null
}

/** The photo, a sheet that scrolls over it, and fixed bars. */
export function OfferContent({ answer, isOwner, closing }: OfferContentProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { listing, failure, reload } = answer
  // Renders photo and price first, even if the details are cached.
  const details = useDeferredValue(answer.details, null)
  const [gallery, setGallery] = useState({ isOpen: false, index: 0 })
  const [isMenuOpen, setIsMenuOpen] = useState(false)

  const openGallery = useCallback((index: number) => {
    haptic('medium')
    setGallery({ isOpen: true, index })
  }, [])
  const closeGallery = useCallback(() => {
    haptic('light')
    setGallery(({ index }) => ({ isOpen: false, index }))
  }, [])
  const sellerId = listing.ownerIds[0] ?? null
  const { data: seller, isLoading: isSellerLoading } = usePublicProfile(sellerId)
  const page = useMemo<OfferPage>(() => {
    const known = details?.photos ?? (listing.cover ? [listing.cover] : [])
    return {
      listing,
      details,
      isOwner,
      sellerId,
      seller,
      isSellerLoading,
      openGallery,
      title: listing.title || t('offer.shared.defaultTitle'),
      photos: details && known.length === 0 ? settings.placeholderPhotos.slice(0, 1) : known,
    }
  }, [listing, details, isOwner, sellerId, seller, isSellerLoading, openGallery, t])
  const { photos } = page
  useEffect(() => runAfterInteractions(() => void PhotoGallery.preload()), [])

  const { photoHeight, isLow } = useHeroHeight(page.title)
  const barHeight = useSharedValue(240)
  const scroll = useAnimatedRef<Animated.ScrollView>()
  const scrollY = useSharedValue(0)
  const follow = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y))
  const nudgeSheetOpen = () => scroll.current?.scrollTo({ y: 96, animated: true })
  return (
    <OfferPageContext value={page}>
      <View style={styles.page}>
        <ListingHero height={photoHeight} photo={photos[0]} photoCount={details && photos.length} scrollY={scrollY} />
        <Animated.ScrollView
          scrollsToTop={false}
          ref={scroll}
          onScroll={follow}
          scrollEventThrottle={16}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          alwaysBounceVertical
          contentContainerStyle={styles.content}
        >
          <Touchable
            label={t('offer.detail.hero.openGallery')}
            onPress={() => openGallery(0)}
            disabled={photos.length === 0}
            pressedScale={1}
            style={{ height: photoHeight - OVERLAP }}
          />
          <View style={styles.sheet}>
            <SwipeHint scrollY={scrollY} onNudge={nudgeSheetOpen} />
            <View style={styles.column}>
              <SheetHead isLoading={!details && !failure} />
              {isLow && <Explanations />}
              {details && <ListingFacts details={details} />}
              {!details && !failure && <FactsToCome />}
              {!isOwner && <MemoryBoxes />}
            </View>
            <RoomForBar height={barHeight} />
          </View>
        </Animated.ScrollView>
        <BottomBar
          scrollY={scrollY}
          onHeight={height => barHeight.set(height)}
          isShort={isLow}
          notice={
            failure ? (
              <LoadingNotice failure={failure} reload={reload} />
            ) : (
              closing && <Banner icon={Lock} tone="warning" title={closing.headline} />
            )
          }
        />
        <TopShade scrollY={scrollY} sheetTop={photoHeight} />
        <ListingTopBar onMore={isOwner ? undefined : () => setIsMenuOpen(true)} />
      </View>
      <PhotoGallery visible={gallery.isOpen} onClose={closeGallery} photos={photos} startIndex={gallery.index} />
      {!isOwner && <MoreMenu isOpen={isMenuOpen} onClose={() => setIsMenuOpen(false)} />}
    </OfferPageContext>
  )
}

/** Room for the bottom bar. A re-render would interrupt the scrolling that collapses the bar. */
function RoomForBar({ height }: { height: SharedValue<number> }) {
  const follow = useAnimatedStyle(() => ({ height: height.get() + 12 }))
  return <Animated.View style={follow} />
}

function FactsToCome() {
  const styles = useStyles(createStyles)
  return (
    <>
      <Skeleton style={styles.figures} />
      <Skeleton style={styles.card} />
    </>
  )
}

/** The sheet lies over the lower end of the photo. */
const OVERLAP = 40

const createStyles = ({ colors, isDark }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    content: { flexGrow: 1 },
    sheet: {
      flexGrow: 1,
      borderTopLeftRadius: 36,
      borderTopRightRadius: 36,
      backgroundColor: colors.background,
      boxShadow: isDark ? '0px -8px 28px rgba(0,0,0,0.6)' : '0px -8px 28px rgba(0,0,0,0.18)',
    },
    column: { width: '100%', maxWidth: 600, alignSelf: 'center', gap: 24, paddingHorizontal: SHEET_EDGE },
    figures: { height: 160 },
    card: { height: 320 },
  })
