import CalendarClock from 'lucide-react-native/icons/calendar-clock'
import Coins from 'lucide-react-native/icons/coins'
import ImageIcon from 'lucide-react-native/icons/image'
import MessageCircle from 'lucide-react-native/icons/message-circle'
import Pin from 'lucide-react-native/icons/pin'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { buildOfferSummaryLine, type DealPhase, getReadableDealTitle, getStackContactMeta } from '@/domain/deals'
import { TransactionBadge } from '@/listing-ui'
import { Icon, Photo, Text, type Theme, Touchable, useStyles, useTheme, withHaptic } from '@/ui'

import { Pin3DBadge } from '../cards/Pin3DBadge'
import { swipeActions, SwipeRow } from '../cards/SwipeRow'
import { goldOf } from '../looks'
import { type DealStack, type ListedDeal } from '../state/arrangeDeals'
import { useDealListSettings } from '../state/dealListSettings'

type StackCardProps = { phase: DealPhase; stack: DealStack; onToggle: () => void }

const MAX_TABS = 4

/** Several deals on one listing as one card. It opens to show them all. */
export function StackCard({ phase, stack, onToggle }: StackCardProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const { deal, cover } = stack.deals[0]!
  const eyebrow = t('dealroom.list.stackEyebrow', { id: deal.offerId ?? '-' })
  const pin = {
    title: t(stack.isPinned ? 'dealroom.list.unpin' : 'dealroom.list.pin'),
    of: eyebrow,
    icon: Pin,
    isFilled: stack.isPinned,
    color: goldOf(theme).ground,
    onPress: withHaptic('success', () => void useDealListSettings.getState().toggleStackPin(phase, stack.key)),
  }
  return (
    <SwipeRow id={stack.key} left={pin}>
      <Touchable aria-expanded={false} {...swipeActions(pin)} onPress={onToggle} style={styles.card}>
        <View style={styles.spine}>
          {HOLES.map(hole => (
            <View key={hole} style={styles.hole} />
          ))}
        </View>
        <View style={styles.content}>
          <Text variant="badge" color={goldOf(theme).ink}>
            {eyebrow}
          </Text>
          <View style={styles.listing}>
            <View>
              <Photo source={cover} recyclingKey={stack.key} icon={ImageIcon} style={styles.photo} />
              <TransactionBadge type={deal.transactionType} style={styles.transaction} />
            </View>
            <View style={styles.texts}>
              <Text variant="strong" numberOfLines={2}>
                {getReadableDealTitle(deal)}
              </Text>
              <Text variant="caption">{buildOfferSummaryLine(deal)}</Text>
            </View>
          </View>
          <View>
            {stack.deals.slice(0, MAX_TABS).map((listed, index) => (
              <StackTab key={listed.deal.id} listed={listed} index={index} />
            ))}
          </View>
          <Text variant="caption">{t('dealroom.list.stackHint')}</Text>
        </View>
        {stack.isPinned && <Pin3DBadge />}
      </Touchable>
    </SwipeRow>
  )
}

const HOLES = [1, 2, 3, 4]

const topicIcons = { appointment: CalendarClock, price: Coins, other: MessageCircle }

/** Tab with the latest topic of one deal in the stack. */
function StackTab({ listed: { deal, messages = [] }, index }: { listed: ListedDeal; index: number }) {
  const styles = useStyles(createStyles)
  const { kind, text, time } = getStackContactMeta(deal, messages)
  return (
    <View
      style={[
        styles.tab,
        {
          marginTop: index === 0 ? 0 : -10,
          marginLeft: 7 * index,
          opacity: 1 - 0.11 * index,
          transform: [{ scale: 1 - 0.012 * index }],
          zIndex: MAX_TABS - index,
        },
      ]}
    >
      <Text variant="badge">{`TX-${deal.id}`}</Text>
      <Icon icon={topicIcons[kind]} size={14} color="textMuted" />
      <Text variant="caption" numberOfLines={1} style={styles.topic}>
        {text}
      </Text>
      <Text variant="caption">{time}</Text>
    </View>
  )
}

const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      boxShadow: shadow.raised,
    },
    spine: {
      alignItems: 'center',
      justifyContent: 'space-evenly',
      width: 22,
      borderTopLeftRadius: radius.huge,
      borderBottomLeftRadius: radius.huge,
      backgroundColor: colors.fill,
    },
    hole: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.background },
    content: { flex: 1, gap: 10, padding: space.medium },
    listing: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    photo: { width: 76, height: 76, borderRadius: 19 },
    transaction: { position: 'absolute', left: 4, bottom: 4 },
    texts: { flex: 1, gap: 2 },
    tab: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 40,
      paddingHorizontal: 10,
      borderRadius: radius.medium,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surfaceRaised,
    },
    topic: { flex: 1 },
  })
