/*
 * Lays out photos in a grid of three columns and previews the new order while one of them is
 * dragged. The parent owns the list; here only the dragged key and its possible index are kept.
 * Each hover turns the tile's corner into an index, `places` is worked out anew, and the other
 * tiles get new corners and slide there. The parent hears of the move at the drop, and only if the
 * place has changed.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus'
import { useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'

import { Icon } from '../Icon'
import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { PhotoTile, type TilePhoto, type TileTouches } from './PhotoTile'
import { COLUMNS, cornerOf, GAP, moveItem, placeUnder } from './tileOrder'

export type PhotoTilesProps = {
  /** In order; the first is the cover. */
  photos: readonly TilePhoto[]
  /** Label on the cover photo. */
  coverTitle: string
  onRemove: (key: string) => void
  /** Moves the photo to `index`; the others close up. */
  onMove: (key: string, index: number) => void
  /** By drag and drop, or with arrow and star buttons on each photo. */
  sorting: 'drag' | 'buttons'
  /** A tile before the photos. */
  add?: { title: string; onPress: () => void }
}

/** The photos of a listing, three in a row. */
export function PhotoTiles({ photos, coverTitle, onRemove, onMove, sorting, add }: PhotoTilesProps) {
  const styles = useStyles(createStyles)
  // Stays 0 until the first layout, and no tiles are drawn before that: `side` would be -7.
  const [width, setWidth] = useState(0)
  // The index counts photos only, without the tile for adding.
  const [drag, setDrag] = useState<{ key: string; index: number }>()
  // Rounded down so that three tiles and two gaps fit: a width of 352 gives 110.
  const side = Math.floor((width - (COLUMNS - 1) * GAP) / COLUMNS)
  const before = add ? 1 : 0
  const count = photos.length + before
  const places = (drag ? moveItem(photos, drag.key, drag.index) : photos).map(({ key }) => key)

  const touches = useStableCallbacks({
    onLift: (key: string) => setDrag({ key, index: places.indexOf(key) }),
    onHover: (key: string, x: number, y: number) => {
      // Over the tile for adding, the result would be -1, so the photo goes first instead.
      const index = Math.max(0, placeUnder(x, y, side, count) - before)
      // Hovers arrive with every movement of the finger; only a change of place may vibrate and
      // render again.
      if (drag?.key !== key || drag.index === index) return
      haptic('selection')
      setDrag({ key, index })
    },
    onDrop: (key: string) => {
      setDrag(undefined)
      // `drag` still holds the value of the last render here, although the state was cleared a
      // line above.
      if (drag && photos[drag.index]?.key !== key) onMove(key, drag.index)
    },
    onMove,
    onRemove,
  })
  // Absolutely positioned tiles give their parent no height, so it is calculated: six tiles with a
  // side of 110 need two rows, 2 * 120 - 10 = 230.
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={{ height: Math.ceil(count / COLUMNS) * (side + GAP) - GAP }}
    >
      {width > 0 && add && (
        <Touchable onPress={add.onPress} style={[styles.add, { width: side, height: side }]}>
          <Icon icon={ImagePlus} size={24} color="accent" />
          <Text variant="badge" color="accent" align="center" numberOfLines={2}>
            {add.title}
          </Text>
        </Touchable>
      )}
      {width > 0 &&
        // In the original order: reordering the elements during a drag would cancel the gesture.
        photos.map(photo => (
          <PhotoTile
            key={photo.key}
            id={photo.key}
            source={photo.source}
            progress={photo.progress}
            index={places.indexOf(photo.key)}
            isLast={places.at(-1) === photo.key}
            side={side}
            {...cornerOf(places.indexOf(photo.key) + before, side)}
            coverTitle={coverTitle}
            sorting={sorting}
            isLifted={drag?.key === photo.key}
            touches={touches}
          />
        ))}
    </View>
  )
}

/** Returns stable callbacks that call the latest `touches`, so that memoized tiles don't re-render. */
function useStableCallbacks(touches: TileTouches): TileTouches {
  const latest = useRef(touches)
  // Without a dependency list this runs after every render, so the callbacks never see an outdated
  // `drag`, `places` or `side`.
  useLayoutEffect(() => {
    latest.current = touches
  })
  // The initializer runs once, which keeps the same object for the life of the component.
  const [steady] = useState<TileTouches>(() => ({
    onLift: key => latest.current.onLift(key),
    onHover: (key, x, y) => latest.current.onHover(key, x, y),
    onDrop: key => latest.current.onDrop(key),
    onMove: (key, index) => latest.current.onMove(key, index),
    onRemove: key => latest.current.onRemove(key),
  }))
  return steady
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    add: {
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      padding: 6,
      borderRadius: radius.large,
      borderWidth: 1.5,
      borderStyle: 'dashed',
      borderColor: colors.accent,
      backgroundColor: colors.accentSoft,
    },
  })
