import ImagePlus from 'lucide-react-native/icons/image-plus'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'

import { Icon } from '../Icon'
import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { PhotoTile, type TilePhoto } from './PhotoTile'
import { COLUMNS, cornerOf, GAP, moveItem, placeUnder } from './tileOrder'

export type PhotoTilesProps = {
  /** In order; the first is the cover. */
  photos: readonly TilePhoto[]
  /** On the cover. */
  coverTitle: string
  onRemove: (key: string) => void
  /** The photo goes to this place, the others close up. */
  onMove: (key: string, index: number) => void
  /** Under the user's finger, or with arrows and a star on each photo. */
  sorting: 'drag' | 'buttons'
  /** A tile before the photos. */
  add?: { title: string; onPress: () => void }
}

/** The photos of a listing, three in a row. */
export function PhotoTiles({ photos, coverTitle, onRemove, onMove, sorting, add }: PhotoTilesProps) {
  const styles = useStyles(createStyles)
  const [width, setWidth] = useState(0)
  const [drag, setDrag] = useState<{ key: string; index: number }>()
  const side = Math.floor((width - (COLUMNS - 1) * GAP) / COLUMNS)
  const before = add ? 1 : 0
  const count = photos.length + before
  const places = (drag ? moveItem(photos, drag.key, drag.index) : photos).map(({ key }) => key)

  const hover = (key: string, x: number, y: number) => {
    const index = Math.max(0, placeUnder(x, y, side, count) - before)
    if (drag?.key !== key || drag.index === index) return
    haptic('selection')
    setDrag({ key, index })
  }
  const drop = (key: string) => {
    setDrag(undefined)
    if (drag && photos[drag.index]?.key !== key) onMove(key, drag.index)
  }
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
        // A tile that changed its place among the others would lose the finger that moves it.
        photos.map(photo => (
          <PhotoTile
            key={photo.key}
            photo={photo}
            index={places.indexOf(photo.key)}
            count={photos.length}
            side={side}
            corner={cornerOf(places.indexOf(photo.key) + before, side)}
            coverTitle={coverTitle}
            sorting={sorting}
            isLifted={drag?.key === photo.key}
            onRemove={onRemove}
            onMove={onMove}
            onLift={() => setDrag({ key: photo.key, index: places.indexOf(photo.key) })}
            onHover={(x, y) => hover(photo.key, x, y)}
            onDrop={() => drop(photo.key)}
          />
        ))}
    </View>
  )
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
