/*
 * Draws one square photo of a sortable grid, with a remove button, a label on the first photo, and
 * either a drag gesture or a bar of three buttons. The tile never changes the order itself: it
 * reports its key and position through `touches`, and the parent answers with a new `index`, `x`
 * and `y`, to which `useTileDrag` lets the tile slide. Arrow keys and screen reader actions take a
 * shorter path, through `shift` straight to `onMove`.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left'
import ArrowRight from 'lucide-react-native/icons/arrow-right'
import Star from 'lucide-react-native/icons/star'
import X from 'lucide-react-native/icons/x'
import { type KeyboardEvent, memo } from 'react'
import { Platform, StyleSheet, View, type ViewProps } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { type Translate, useI18n } from '@/core/i18n'

import { Icon } from '../Icon'
import { IconButton } from '../IconButton'
import { Text } from '../Text'
import { Photo } from './Photo'
import { Arrival, Grip, VEIL } from './TileVeils'
import { useTileDrag } from './useTileDrag'

export type TilePhoto = {
  /** Stays the same when the photo is moved. */
  key: string
  source: string
  /** Progress from 0 to 100 while the photo is being added. */
  progress?: number
}

/**
 * A drag calls `onLift` once, then `onHover` for each movement, then `onDrop`. A mere tap gives
 * `onLift` and `onDrop` with no `onHover` between them.
 */
export type TileTouches = {
  onLift: (key: string) => void
  /**
   * `x` and `y` are the tile's top left corner within the grid, not the position of the finger.
   */
  onHover: (key: string, x: number, y: number) => void
  onDrop: (key: string) => void
  onMove: (key: string, index: number) => void
  onRemove: (key: string) => void
}

/**
 * React keeps `key` for itself and doesn't pass it on as a prop, so the same value comes in again
 * as `id`.
 */
type PhotoTileProps = Omit<TilePhoto, 'key'> & {
  id: string
  /**
   * Counted from 0 in the order on display, which during a drag is already the order that a drop
   * would give.
   */
  index: number
  isLast: boolean
  side: number
  /** Position of the top left corner. */
  x: number
  /**
   * Two plain numbers instead of one object, because `memo` compares props shallowly and would
   * take a new object for a change.
   */
  y: number
  isLifted: boolean
  coverTitle: string
  sorting: 'drag' | 'buttons'
  touches: TileTouches
}

/** Memoized, because many photos load at once and report their progress. */
export const PhotoTile = memo(function PhotoTile(props: PhotoTileProps) {
  const { id, source, progress, index, isLast, side, x, y, isLifted, coverTitle, sorting, touches } = props
  const { onRemove, onMove } = touches
  const { t } = useI18n()
  // Runs in both modes, since hooks can't be conditional and `place` also positions tiles that
  // have buttons. Without `restMs`, a tile is lifted as soon as it is touched.
  const { gesture, place } = useTileDrag({
    corner: { x, y },
    isLifted,
    onLift: () => touches.onLift(id),
    onHover: (left, top) => touches.onHover(id, left, top),
    onDrop: () => touches.onDrop(id),
  })
  const number = { number: index + 1 }
  const isDragged = sorting === 'drag'
  // A grid 350 wide gives tiles of 110, which still count as small: the cover label loses its star
  // and, with buttons, moves from the top to just above the bar.
  const isSmall = side <= 110
  // Stops at both ends, because keys and screen reader actions stay available there, unlike the
  // arrow buttons. Without the check, the first of four photos would go to index -1, which
  // `moveItem` would take as the place before the last.
  const shift = (by: number) => {
    if (by > 0 ? !isLast : index > 0) onMove(id, index + by)
  }
  const picture = (
    <View
      {...(isDragged && sortedWithoutFinger(t, number, shift))}
      accessible
      role="img"
      aria-label={t('common.photos.photo', number)}
      style={styles.fill}
    >
      {/* `pointerEvents`: browsers would start their own drag of the image. */}
      <View style={styles.fill} pointerEvents="none">
        <Photo source={source} recyclingKey={id} style={styles.fill} />
      </View>
      {progress !== undefined && progress < 100 ? <Arrival percent={progress} /> : isDragged && <Grip />}
    </View>
  )
  // The remove button lies beside the picture and not in it, so that pressing it doesn't begin a
  // drag.
  return (
    <Animated.View style={[styles.tile, { width: side, height: side }, place]}>
      {isDragged ? <GestureDetector gesture={gesture}>{picture}</GestureDetector> : picture}
      {index === 0 && (
        <View
          style={[styles.cover, isDragged ? styles.below : isSmall ? styles.overBar : styles.above]}
          pointerEvents="none"
        >
          {!isSmall && <Icon icon={Star} size={10} color="#ffffff" isFilled />}
          <Text variant="badge" color="onAccent" numberOfLines={1} style={styles.coverText}>
            {coverTitle}
          </Text>
        </View>
      )}
      <IconButton
        icon={X}
        label={t('common.photos.remove', number)}
        size={24}
        color="#ffffff"
        onPress={() => onRemove(id)}
        style={styles.remove}
      />
      {!isDragged && (
        <View style={styles.bar}>
          <BarButton
            icon={ArrowLeft}
            label={t('common.photos.earlier', number)}
            disabled={index === 0}
            onPress={() => onMove(id, index - 1)}
          />
          <BarButton
            icon={Star}
            label={t('common.photos.makeCover', number)}
            isFilled={index === 0}
            disabled={index === 0}
            onPress={() => onMove(id, 0)}
          />
          <BarButton
            icon={ArrowRight}
            label={t('common.photos.later', number)}
            disabled={isLast}
            onPress={() => onMove(id, index + 1)}
          />
        </View>
      )}
    </Animated.View>
  )
})

/** For screen readers and keyboards, which can't drag. */
const sortedWithoutFinger = (t: Translate, number: { number: number }, shift: (by: number) => void): ViewProps =>
  Platform.OS === 'web'
    ? ({
        tabIndex: 0,
        onKeyDown: ({ key }: KeyboardEvent) => {
          if (key === 'ArrowLeft') shift(-1)
          if (key === 'ArrowRight') shift(1)
        },
      } as ViewProps)
    : {
        accessible: true,
        accessibilityActions: [
          { name: 'earlier', label: t('common.photos.earlier', number) },
          { name: 'later', label: t('common.photos.later', number) },
        ],
        // With just two actions on offer, any name but `later` means one place earlier.
        onAccessibilityAction: ({ nativeEvent }) => shift(nativeEvent.actionName === 'later' ? 1 : -1),
      }

const BarButton = (props: Omit<Parameters<typeof IconButton>[0], 'size' | 'color'>) => (
  <IconButton {...props} size={28} color="#ffffff" />
)

/**
 * Tiles all start at the top left of the grid; the transform from `useTileDrag` moves them to
 * their places.
 */
const styles = StyleSheet.create({
  tile: { position: 'absolute', left: 0, top: 0, borderRadius: 16 },
  fill: { flex: 1, borderRadius: 16, overflow: 'hidden' },
  cover: {
    position: 'absolute',
    left: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    maxWidth: '68%',
    paddingHorizontal: 4,
    paddingVertical: 2,
    borderRadius: 8,
    backgroundColor: VEIL,
  },
  above: { top: 6 },
  // At the top of a small tile, the label would lie under the remove button.
  overBar: { bottom: 32, maxWidth: '88%' },
  // Without arrow buttons there is room at the bottom.
  below: { bottom: 6, maxWidth: '88%' },
  coverText: { flexShrink: 1, fontSize: 10, lineHeight: 13 },
  remove: { position: 'absolute', top: 5, right: 5, backgroundColor: VEIL },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: VEIL,
  },
})
