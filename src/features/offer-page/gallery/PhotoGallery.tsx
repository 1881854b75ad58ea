import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import ChevronRight from 'lucide-react-native/icons/chevron-right'
import X from 'lucide-react-native/icons/x'
import { useMemo } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import {
  FullModal,
  GlassSurface,
  IconButton,
  InitialA11yFocus,
  Photo,
  type PhotoProps,
  SystemBars,
  Text,
  ThemeProvider,
  useInsets,
  useLayerIsOpen,
} from '@/ui'

import { type GalleryMotion, useGalleryMotion } from './useGalleryMotion'
import { TAP_SCALE } from './zoom'

type PhotoGalleryProps = {
  visible: boolean
  onClose: () => void
  photos: readonly string[]
  startIndex: number
}

/** A listing's photos in full screen: swipe to the next one, pinch or double-tap to zoom, drag down to close. */
export function PhotoGallery({ visible, ...gallery }: PhotoGalleryProps) {
  const { t } = useI18n()
  const label = t('offer.detail.sections.gallery')
  return (
    <ThemeProvider mode="dark">
      <FullModal isOpen={visible} onClose={gallery.onClose} label={label} motion="fade" background="#000000f2">
        <Gallery {...gallery} />
      </FullModal>
    </ThemeProvider>
  )
}

function Gallery({ onClose, photos, startIndex }: Omit<PhotoGalleryProps, 'visible'>) {
  const { t } = useI18n()
  const isOpen = useLayerIsOpen()
  const insets = useInsets()
  const { width, height } = useWindowDimensions()
  const size = useMemo(() => ({ width, height }), [width, height])
  const gallery = useGalleryMotion({ startIndex, count: photos.length, size, onClose })
  const { index, step, gesture, motion } = gallery
  const { strip, drop } = motion
  const moved = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(0.6, drop.get() / 500),
    transform: [{ translateX: -strip.get() * width }, { translateY: drop.get() }],
  }))
  return (
    <>
      {isOpen && <SystemBars signs="light" />}
      <GestureDetector gesture={gesture}>
        <View style={styles.screen}>
          {/* Browsers would start to drag the image itself. */}
          <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, moved]}>
            {photos.map(
              (photo, place) =>
                // The neighbours are loaded before the user swipes to them.
                Math.abs(place - index) <= 1 && (
                  <View key={`${place} ${photo}`} style={[styles.photo, size, { left: place * width }]}>
                    <GalleryPhoto
                      photo={photo}
                      motion={place === index ? motion : undefined}
                      onLoad={photoSize => gallery.noteSize(place, photoSize)}
                    />
                  </View>
                ),
            )}
          </Animated.View>
        </View>
      </GestureDetector>
      <View style={[styles.header, { top: Math.max(insets.top + 6, 36) }]}>
        <IconButton icon={X} label={t('common.close')} kind="glass" size={40} onPress={onClose} />
        {/* Keeps the texts readable over a bright photo. */}
        <GlassSurface style={styles.counter}>
          <IconButton
            icon={ChevronLeft}
            label={t('discovery.previousPhoto')}
            disabled={index === 0}
            onPress={() => step(-1)}
          />
          <InitialA11yFocus>
            <Text variant="strong" aria-live="polite">
              {t('offer.detail.gallery.counter', { current: index + 1, total: photos.length })}
            </Text>
          </InitialA11yFocus>
          <IconButton
            icon={ChevronRight}
            label={t('discovery.nextPhoto')}
            disabled={index === photos.length - 1}
            onPress={() => step(1)}
          />
        </GlassSurface>
        <View style={styles.balance} />
      </View>
    </>
  )
}

type GalleryPhotoProps = Pick<PhotoProps, 'onLoad'> & {
  photo: string
  /** Only for the current photo, because no other can be zoomed. */
  motion?: GalleryMotion
}

function GalleryPhoto({ photo, motion, onLoad }: GalleryPhotoProps) {
  const place = motion?.place
  const enlarged = useAnimatedStyle(() => {
    const { x, y, scale } = place?.get() ?? { x: 0, y: 0, scale: 1 }
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] }
  })
  return (
    <Animated.View style={[StyleSheet.absoluteFill, enlarged]}>
      <Photo source={photo} fit="contain" detail={TAP_SCALE} onLoad={onLoad} style={styles.picture} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  photo: { position: 'absolute', top: 0 },
  picture: { ...StyleSheet.absoluteFill, backgroundColor: 'transparent' },
  header: {
    position: 'absolute',
    left: 16,
    right: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  counter: { flexDirection: 'row', alignItems: 'center', borderRadius: 22 },
  // As wide as the close button, so that the counter is centred.
  balance: { width: 40 },
})
