/*
 * Shows one photo of the card under a dark gradient, with a counter, dots and two invisible halves
 * for tapping. The index of the photo lives in the session, not here: a tap asks the session to
 * step, and the store's new index renders the photo and dots again. The card underneath gets
 * neither halves nor dots.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { useStore } from 'zustand'

import { useI18n } from '@/core/i18n'
import { Photo, Text, Touchable, transition } from '@/ui'

import { type DiscoveryCard } from '../deck/discoveryCard'
import { type DiscoverySession } from '../deck/discoverySession'
import { GOLD } from './colors'
import { type CardPlace } from './swipeMotion'

type CardPhotosProps = { card: DiscoveryCard; session: DiscoverySession; isTop: boolean; place: CardPlace }

/** The photo that fills the card. A tap on its left or right half turns to the one before or after it. */
export function CardPhotos({ card: { images }, session, isTop, place }: CardPhotosProps) {
  const { t } = useI18n()
  // The card underneath selects a constant 0, so it shows its first photo and ignores steps made
  // on the top card. A completed swipe resets the index together with the list, so the photo
  // doesn't jump when this card moves up.
  const activePhotoIndex = useStore(session, state => (isTop ? state.activePhotoIndex : 0))
  // The same check ignores taps while the card is still springing back. The session wraps the
  // index: with 3 photos, stepping back from 0 gives (0 - 1 + 3) % 3 = 2.
  const stepPhoto = (step: 1 | -1) => {
    // In browsers, a drag ends with a click, which mustn't change the photo.
    if (place.x.get() === 0 && place.y.get() === 0) session.stepPhoto(step)
  }
  // A refreshed list can keep the index while the top card now has fewer photos, hence the
  // fallback to the first photo and the clamped counter. The halves come after the gradient so
  // that it can't take their taps. Addresses serve as keys because `extractImagesFromOffer`
  // removes duplicates.
  return (
    <>
      <Photo source={images[activePhotoIndex] ?? images[0]} fadeMs={120} style={StyleSheet.absoluteFill} />
      <LinearGradient
        colors={['transparent', 'transparent', 'rgba(0,0,0,0.85)', '#000000']}
        locations={[0, 0.2, 0.66, 1]}
        style={styles.shade}
      />
      {isTop && images.length > 1 && (
        <View style={styles.halves}>
          <Touchable label={t('discovery.previousPhoto')} onPress={() => stepPhoto(-1)} style={styles.half} />
          <Touchable label={t('discovery.nextPhoto')} onPress={() => stepPhoto(1)} style={styles.half} />
        </View>
      )}
      {isTop && (
        <View pointerEvents="none" style={styles.top}>
          <Text variant="label" color="#ffffff" style={styles.counter}>
            {`${Math.min(activePhotoIndex + 1, images.length)}/${images.length}`}
          </Text>
          <View style={styles.dots}>
            {images.map((image, index) => (
              <Animated.View key={image} style={[styles.dot, grow, index === activePhotoIndex && styles.activeDot]} />
            ))}
          </View>
        </View>
      )}
    </>
  )
}

const grow = transition(['width', 'backgroundColor'], 160)

const styles = StyleSheet.create({
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '65%' },
  halves: { ...StyleSheet.absoluteFill, flexDirection: 'row' },
  half: { flex: 1 },
  top: { position: 'absolute', top: 16, left: 18, right: 18, gap: 10 },
  counter: {
    alignSelf: 'flex-end',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 5 },
  dot: {
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: 'rgba(255,255,255,0.7)',
    boxShadow: '0px 0px 4px rgba(0,0,0,0.5)',
  },
  activeDot: { width: 20, backgroundColor: GOLD },
})
