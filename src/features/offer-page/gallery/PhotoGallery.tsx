import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import ChevronRight from 'lucide-react-native/icons/chevron-right'
import X from 'lucide-react-native/icons/x'
import { useMemo } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { FullModal, IconButton, Photo, Text, ThemeProvider, useInsets } from '@/ui'

import { type GalleryMotion, useGalleryMotion } from './useGalleryMotion'

type PhotoGalleryProps = {
  visible: boolean
  onClose: () => void
  photos: readonly string[]
  startIndex: number
}

/** All photos of a listing in full: swipe to the next one, enlarge it with two fingers or taps, draw it down to close. */
export const PhotoGallery = ({ visible, ...gallery }: PhotoGalleryProps) => (
  <ThemeProvider mode="dark">
    <FullModal isOpen={visible} onClose={gallery.onClose} motion="fade" background="#000000f2">
      <Gallery {...gallery} />
    </FullModal>
  </ThemeProvider>
)

function Gallery({ onClose, photos, startIndex }: Omit<PhotoGalleryProps, 'visible'>) {
  const { t } = useI18n()
  const insets = useInsets()
  const { width, height } = useWindowDimensions()
  const size = useMemo(() => ({ width, height }), [width, height])
  const { index, step, gesture, motion } = useGalleryMotion({ startIndex, count: photos.length, size, onClose })
  const { strip, drop } = motion
  const moved = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(0.6, drop.get() / 500),
    transform: [{ translateX: -strip.get() * width }, { translateY: drop.get() }],
  }))
  return (
    <>
      <GestureDetector gesture={gesture}>
        <View style={styles.screen}>
          {/* A browser would begin to drag the picture itself. */}
          <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, moved]}>
            {photos.map(
              (photo, place) =>
                // The neighbours are there before the finger asks for them.
                Math.abs(place - index) <= 1 && (
                  <View key={`${place} ${photo}`} style={[styles.photo, size, { left: place * width }]}>
                    <GalleryPhoto photo={photo} motion={place === index ? motion : undefined} />
                  </View>
                ),
            )}
          </Animated.View>
        </View>
      </GestureDetector>
      <View style={[styles.header, { top: Math.max(insets.top + 6, 36) }]}>
        <IconButton icon={X} label={t('common.close')} kind="quiet" size={40} onPress={onClose} />
        <View style={styles.counter}>
          <IconButton
            icon={ChevronLeft}
            label={t('discovery.previousPhoto')}
            disabled={index === 0}
            onPress={() => step(-1)}
          />
          <Text variant="strong" aria-live="polite">
            {t('offer.detail.gallery.counter', { current: index + 1, total: photos.length })}
          </Text>
          <IconButton
            icon={ChevronRight}
            label={t('discovery.nextPhoto')}
            disabled={index === photos.length - 1}
            onPress={() => step(1)}
          />
        </View>
        <View style={styles.balance} />
      </View>
    </>
  )
}

/** `motion` is given to the photo in the middle alone: only that one can be enlarged. */
function GalleryPhoto({ photo, motion }: { photo: string; motion?: GalleryMotion }) {
  const place = motion?.place
  const enlarged = useAnimatedStyle(() => {
    const { x, y, scale } = place?.get() ?? { x: 0, y: 0, scale: 1 }
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] }
  })
  return (
    <Animated.View style={[StyleSheet.absoluteFill, enlarged]}>
      <Photo source={photo} fit="contain" style={styles.picture} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  photo: { position: 'absolute', top: 0 },
  picture: { ...StyleSheet.absoluteFill, backgroundColor: 'transparent' },
  header: { position: 'absolute', left: 16, right: 16, flexDirection: 'row', alignItems: 'center' },
  counter: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  // As wide as the cross, so that the counter stands in the middle.
  balance: { width: 40 },
})
