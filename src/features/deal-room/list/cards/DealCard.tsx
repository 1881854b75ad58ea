import ChevronRight from 'lucide-react-native/icons/chevron-right'
import ImageIcon from 'lucide-react-native/icons/image'
import MessageCircle from 'lucide-react-native/icons/message-circle'
import Pin from 'lucide-react-native/icons/pin'
import Trash from 'lucide-react-native/icons/trash-2'
import { memo, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { type Deal, type DealCounterparty, getReadableDealTitle, isMessageFromUser } from '@/domain/deals'
import { haptic } from '@/platform/haptics'
import { CountBadge, Icon, Photo, Text, type Theme, Touchable, transition, useStyles, useTheme } from '@/ui'

import { PresentationCountdown } from '../../visit/PresentationCountdown'
import { confirmDealDeletion } from '../deletion/confirmDealDeletion'
import { goldOf } from '../looks'
import { type ListedDeal } from '../state/arrangeDeals'
import { useDealListSettings } from '../state/dealListSettings'
import { formatDealLastMessage } from './cardTexts'
import { DealTexts } from './DealTexts'
import { AttentionDot, DealPhasePill } from './marks'
import { Pin3DBadge } from './Pin3DBadge'
import { swipeActions, SwipeRow } from './SwipeRow'

type DealCardProps = ListedDeal & {
  canDelete: boolean
  /** Shows the public profile of the other side. */
  onOpenPartner: (partner: DealCounterparty) => void
}

/** Card of a deal. Opens the chat; its title opens the listing, the other side's name the profile. */
export const DealCard = memo(function DealCard(props: DealCardProps) {
  const { deal, messages, phase, nextVisitIso, needsAttention, cover, canDelete } = props
  const { t } = useI18n()
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const gold = goldOf(theme)
  const isPinned = useDealListSettings(state => state.pinnedIds.includes(deal.id))
  const [isPressed, setIsPressed] = useState(false)
  const number = `TX-${deal.id}`
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const latest = messages?.at(-1)
  const isOwnWord = latest !== undefined && isMessageFromUser(latest, viewerId)
  const pin = {
    title: t(isPinned ? 'dealroom.list.unpin' : 'dealroom.list.pin'),
    of: number,
    icon: Pin,
    isFilled: isPinned,
    color: gold.ground,
    onPress: () => pinDeal(deal.id),
  }
  const remove = canDelete
    ? {
        title: t('dealroom.list.delete'),
        of: number,
        icon: Trash,
        color: '#BD1C15',
        onPress: () => void confirmDealDeletion(deal.id),
      }
    : undefined
  return (
    <SwipeRow id={deal.id} left={pin} right={remove}>
      <Animated.View style={[styles.card, needsAttention && styles.awaited, give, isPressed && styles.pressed]}>
        {/* Behind the texts, so that the title and the name are buttons of their own. */}
        <Touchable
          label={`${number}, ${getReadableDealTitle(deal)}`}
          {...swipeActions(pin, remove)}
          onPress={() => openDealChat(deal)}
          onPressIn={() => setIsPressed(true)}
          onPressOut={() => setIsPressed(false)}
          pressedScale={1}
          style={StyleSheet.absoluteFill}
        />
        <View pointerEvents="none" style={[styles.row, styles.head]}>
          <Text variant="badge" color="textMuted" style={styles.whole}>
            {number}
          </Text>
          <DealPhasePill phase={phase} deal={deal} />
          <Text variant="caption" align="right" numberOfLines={1} style={[styles.whole, styles.time]}>
            {deal.time}
          </Text>
        </View>
        <View pointerEvents="box-none" style={styles.body}>
          <DealTexts {...props} />
          <View pointerEvents="none">
            <Photo source={cover} recyclingKey={String(deal.id)} icon={ImageIcon} style={styles.photo} />
            <CountBadge count={deal.unread} isBeating style={styles.unread} />
            {deal.unread === 0 && needsAttention && <AttentionDot style={styles.dot} />}
          </View>
        </View>
        {nextVisitIso && (
          <View pointerEvents="none">
            <PresentationCountdown presentationIso={nextVisitIso} />
          </View>
        )}
        <View pointerEvents="none" style={[styles.row, styles.footer]}>
          <Icon
            icon={MessageCircle}
            size={16}
            color={needsAttention ? gold.mark : 'textFaint'}
            strokeWidth={needsAttention ? 2.6 : 2}
          />
          <Text
            variant="caption"
            color={needsAttention ? 'text' : undefined}
            numberOfLines={2}
            style={[styles.last, needsAttention && styles.bold]}
          >
            {formatDealLastMessage(deal, isOwnWord)}
          </Text>
          <Icon icon={ChevronRight} size={18} color="textFaint" />
        </View>
        {isPinned && <Pin3DBadge />}
      </Animated.View>
    </SwipeRow>
  )
})

function pinDeal(dealId: number) {
  haptic('success')
  void useDealListSettings.getState().toggleDealPin(dealId)
}

function openDealChat({ id, offerId, title }: Deal) {
  haptic('medium')
  navigate('DealroomChat', { dealId: id, offerId: offerId ?? undefined, title })
}

const PHOTO = 76
const give = transition(['transform'], 140)

const createStyles = ({ colors, space, radius, shadow, isDark }: Theme) =>
  StyleSheet.create({
    card: {
      gap: space.small,
      padding: 14,
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      boxShadow: shadow.raised,
      transform: [{ scale: 1 }],
    },
    awaited: { borderColor: goldOf({ isDark }).mark },
    pressed: { transform: [{ scale: 0.97 }] },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.small },
    // On a narrow screen the time has a line of its own.
    head: { flexWrap: 'wrap', rowGap: 2 },
    whole: { flexShrink: 0 },
    time: { flexGrow: 1 },
    body: { flexDirection: 'row', gap: space.medium },
    photo: { width: PHOTO, height: PHOTO, borderRadius: 19 },
    unread: { position: 'absolute', top: -8, right: -8, borderWidth: 2, borderColor: colors.surface },
    dot: { position: 'absolute', top: -3, right: -3 },
    footer: { paddingTop: space.small, borderTopWidth: 1, borderTopColor: colors.separator },
    last: { flex: 1 },
    bold: { fontWeight: '600' },
  })
