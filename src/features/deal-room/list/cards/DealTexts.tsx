import User from 'lucide-react-native/icons/user-round'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import {
  buildDealListActivityLine,
  counterpartyName,
  type DealCounterparty,
  getReadableDealTitle,
} from '@/domain/deals'
import { describeClosing } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { Icon, Text, Touchable } from '@/ui'

import { type ListedDeal } from '../state/arrangeDeals'
import { getCurrentDealActivity } from './cardTexts'

type DealTextsProps = Pick<ListedDeal, 'deal' | 'messages' | 'phase' | 'peerName'> & {
  onOpenPartner: (partner: DealCounterparty) => void
}

/** Title, state and other side of a deal. */
export function DealTexts({ deal, messages, phase, peerName, onOpenPartner }: DealTextsProps) {
  const { t } = useI18n()
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const { counterparty, offerId, listingClosedAs } = deal
  const name = peerName || counterpartyName(counterparty)
  const activity = messages
    ? buildDealListActivityLine(messages, { deal, viewerId, peerName: name })
    : getCurrentDealActivity(deal, name)
  // Sales have their own texts.
  const closing = listingClosedAs && phase !== 'finalized' && describeClosing(listingClosedAs).headline
  const person = `${t(`dealroom.roles.${counterparty.sideRole}`)}: ${name}`
  const title = (
    <Text variant="strong" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8}>
      {getReadableDealTitle(deal)}
    </Text>
  )
  const peer = (
    <>
      <Icon icon={User} size={14} color="textMuted" />
      <Text variant="caption" numberOfLines={2} style={styles.name}>
        {person}
      </Text>
    </>
  )
  return (
    <View pointerEvents="box-none" style={styles.texts}>
      {offerId === null ? (
        <View pointerEvents="none">{title}</View>
      ) : (
        <Touchable hitSlop={10} onPress={() => openOfferPreview(offerId)} style={styles.title}>
          {title}
        </Touchable>
      )}
      <View pointerEvents="none">
        <Text variant="caption">{[closing, activity].filter(Boolean).join(' | ')}</Text>
      </View>
      {counterparty.id === null ? (
        <View pointerEvents="none" style={styles.person}>
          {peer}
        </View>
      ) : (
        <Touchable
          label={person}
          hitSlop={10}
          onPress={() => onOpenPartner({ ...counterparty, name })}
          style={styles.person}
        >
          {peer}
        </Touchable>
      )}
    </View>
  )
}

function openOfferPreview(offerId: number) {
  haptic('selection')
  navigate('OfferDetail', { id: offerId })
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 4 },
  title: { alignSelf: 'flex-start', maxWidth: '100%' },
  person: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 5, maxWidth: '100%' },
  name: { flexShrink: 1 },
})
