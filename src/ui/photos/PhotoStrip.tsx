import { memo, useCallback } from 'react'
import { FlatList, type ListRenderItem, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'

import { pageOf, snapTo } from '../pageLength'
import { Touchable } from '../Touchable'
import { Photo } from './Photo'

export type PhotoStripProps = {
  /** URLs of the photos. */
  photos: readonly string[]
  /** For screen readers; the number of the photo is added. */
  label: string
  /** For instance to open the photo in full. */
  onPress?: (index: number) => void
  /** Width of a photo as a fraction of the window's width. */
  share?: number
  height?: number
  /** Padding at both ends of the strip, which fills the whole width. */
  edge?: number
}

/** Photos side by side. A swipe stops at the next one. */
export function PhotoStrip({ photos, label, onPress, share = 0.8, height = 220, edge = 20 }: PhotoStripProps) {
  const page = pageOf(Math.min(MAX_WIDTH, useWindowDimensions().width * share) + GAP)
  const width = page - GAP
  const renderPhoto = useCallback<ListRenderItem<string>>(
    ({ item, index }) => (
      <StripPhoto
        source={item}
        index={index}
        label={`${label} ${index + 1}`}
        width={width}
        height={height}
        onPress={onPress}
      />
    ),
    [label, width, height, onPress],
  )
  return (
    <FlatList
      horizontal
      scrollsToTop={false}
      data={photos}
      renderItem={renderPhoto}
      keyExtractor={(source, index) => `${index} ${source}`}
      getItemLayout={(_, index) => ({ length: page, offset: page * index, index })}
      snapToInterval={snapTo(page)}
      disableIntervalMomentum
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      initialNumToRender={3}
      windowSize={5}
      style={[styles.strip, { scrollPaddingLeft: edge } as ViewStyle]}
      contentContainerStyle={{ paddingLeft: edge, paddingRight: Math.max(0, edge - GAP) }}
    />
  )
}

type StripPhotoProps = Pick<PhotoStripProps, 'label' | 'onPress'> & {
  source: string
  index: number
  width: number
  height: number
}

const StripPhoto = memo(function StripPhoto({ source, index, label, width, height, onPress }: StripPhotoProps) {
  const photo = <Photo source={source} label={label} style={[styles.photo, { width, height }]} />
  if (!onPress) return <View style={styles.page}>{photo}</View>
  return (
    <Touchable label={label} onPress={() => onPress(index)} pressedScale={0.98} style={styles.page}>
      {photo}
    </Touchable>
  )
})

const GAP = 16
/** Keeps the next photo visible in wide windows. */
const MAX_WIDTH = 440

const styles = StyleSheet.create({
  // CSS scroll snapping, because `snapToInterval` doesn't work in browsers.
  strip: { flexGrow: 0, ...({ scrollSnapType: 'x mandatory' } as ViewStyle) },
  page: { marginRight: GAP, ...({ scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle) },
  photo: { borderRadius: 20 },
})
