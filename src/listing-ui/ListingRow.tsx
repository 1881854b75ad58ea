import ChevronRight from 'lucide-react-native/icons/chevron-right'
import House from 'lucide-react-native/icons/house'
import { Children, memo, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { type TransactionType } from '@/domain/listing'
import {
  type AnyColor,
  Card,
  colorOf,
  Icon,
  type IconGlyph,
  IsCompactText,
  Photo,
  Text,
  type Theme,
  Touchable,
  useStyles,
  useTheme,
  withAlpha,
} from '@/ui'

import { TransactionBadge } from './TransactionBadge'

export type ListingRowProps = {
  /** Id of the listing, or of its event; passed to `onPress`. */
  id: number
  title: string
  photo: string | null
  /** Shown if there is no photo. */
  icon?: IconGlyph
  /** Shown as a badge on the photo; omit it if all rows have the same type. */
  transaction?: TransactionType | null
  place?: string
  /** The price or another key fact, shown in `color`. */
  highlight?: string
  note?: string
  /** Under the texts: a pill, a status light with its word. */
  state?: ReactNode
  color?: AnyColor
  /** Marks the row by a frame in `color`. */
  isFramed?: boolean
  /** Makes the row a radio button. The selected row is framed. */
  isChosen?: boolean
  /** Share one handler between all rows, or they re-render. */
  onPress?: (id: number) => void
  /** Above the listing, over the whole width. */
  top?: ReactNode
  /** Below the listing: buttons, a note. Presses on them don't open the listing. */
  children?: ReactNode
}

/** A listing in a list: small photo, texts and optional buttons. */
export const ListingRow = memo(function ListingRow(props: ListingRowProps) {
  const { id, color = 'accent', isChosen, isFramed = isChosen, onPress, top, children } = props
  const styles = useStyles(createStyles)
  const theme = useTheme()
  const choice = isChosen !== undefined && { role: 'radio' as const, 'aria-checked': isChosen }
  return (
    <Card style={[styles.card, isFramed && { borderWidth: 1.5, borderColor: colorOf(theme, color) }]}>
      {top !== undefined && <View style={styles.top}>{top}</View>}
      {onPress ? (
        <Touchable {...choice} onPress={() => onPress(id)} pressedScale={0.985} style={styles.listing}>
          <Content {...props} />
          {!choice && <Icon icon={ChevronRight} size={18} color="textFaint" />}
        </Touchable>
      ) : (
        <View style={styles.listing}>
          <Content {...props} />
        </View>
      )}
      {Children.toArray(children).length > 0 && <View style={styles.below}>{children}</View>}
    </Card>
  )
})

function Content(props: ListingRowProps) {
  const { id, title, photo, icon = House, transaction, place, highlight, note, state, color = 'accent' } = props
  const styles = useStyles(createStyles)
  const tint = withAlpha(colorOf(useTheme(), color), 0.12)
  return (
    <IsCompactText value>
      <View>
        <Photo
          source={photo}
          recyclingKey={String(id)}
          fallback={<Icon icon={icon} size={26} color={color} />}
          style={[styles.photo, { backgroundColor: tint }]}
        />
        {transaction !== undefined && <TransactionBadge type={transaction} style={styles.transaction} />}
      </View>
      <View style={styles.texts}>
        <Text variant="strong" numberOfLines={3}>
          {title}
        </Text>
        {Boolean(place) && (
          <Text variant="caption" numberOfLines={3}>
            {place}
          </Text>
        )}
        {Boolean(highlight) && (
          <Text variant="label" color={color} numberOfLines={2}>
            {highlight}
          </Text>
        )}
        {Boolean(note) && <Text variant="caption">{note}</Text>}
        {state}
      </View>
    </IsCompactText>
  )
}

const PHOTO = 76

const createStyles = ({ space, radius }: Theme) =>
  StyleSheet.create({
    card: { padding: 0 },
    top: { borderTopLeftRadius: radius.huge, borderTopRightRadius: radius.huge, overflow: 'hidden' },
    listing: { flexDirection: 'row', alignItems: 'center', gap: space.medium, padding: space.medium },
    photo: { width: PHOTO, height: PHOTO, borderRadius: radius.large },
    transaction: { position: 'absolute', left: 4, right: 4, bottom: 4, paddingHorizontal: 0 },
    texts: { flex: 1, gap: 2 },
    below: { gap: space.small, paddingHorizontal: space.medium, paddingBottom: space.medium },
  })
