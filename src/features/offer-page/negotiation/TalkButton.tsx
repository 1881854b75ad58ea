import { useNavigation } from '@react-navigation/native'
import CalendarClock from 'lucide-react-native/icons/calendar-clock'
import Handshake from 'lucide-react-native/icons/handshake'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { plnPriceOf } from '@/domain/money'
import { AppointmentActionModal, BidActionModal } from '@/features/deal-room'
import { Button, showDialog, useCompactFontScale } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { type Entity, prepareProposal, type Talk } from './prepareProposal'

const looks = {
  BID: { icon: Handshake, title: 'offer.detail.ctas.negotiate', kind: 'primary', bounce: 1.06, stiffness: 240 },
  APPOINTMENT: {
    icon: CalendarClock,
    title: 'offer.detail.ctas.appointment',
    kind: 'quiet',
    bounce: 1.05,
    stiffness: 220,
  },
} as const

type TalkButtonProps = {
  entity: Entity
  /** Returns true to block the press, because the user has to do something else first. */
  guard: () => boolean
  ownerName: string
}

/** Proposes a price or a date, or answers the owner's. */
export function TalkButton({ entity, guard, ownerName }: TalkButtonProps) {
  const { t } = useI18n()
  const { id } = useOfferPage().listing
  const [talk, setTalk] = useState<Talk | null>(null)
  const { icon, title, kind, bounce, stiffness } = looks[entity]
  const hasRoomForIcon = useWindowDimensions().width / useCompactFontScale() >= 340
  const scale = useSharedValue(1)
  const bounced = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
  const { isBusy, run } = useTask(async isCurrent => {
    const begun = await prepareProposal(id, entity, ownerName)
    if (!isCurrent()) return
    if ('dealId' in begun) setTalk(begun)
    else void showDialog(begun)
  })
  const press = () => {
    if (guard()) return
    scale.set(
      withSequence(
        withTiming(0.95, { duration: 90 }),
        withSpring(bounce, { damping: 7, stiffness, overshootClamping: true }),
        withSpring(1, { damping: 9, stiffness: 220 }),
      ),
    )
    void run()
  }
  return (
    <>
      <Animated.View style={[styles.frame, bounced]}>
        <Button
          title={t(title)}
          icon={hasRoomForIcon ? icon : undefined}
          kind={kind}
          isBusy={isBusy}
          onPress={press}
          style={styles.button}
        />
      </Animated.View>
      <TalkDialog entity={entity} talk={talk} onClose={() => setTalk(null)} />
    </>
  )
}

type TalkDialogProps = { entity: Entity; talk: Talk | null; onClose: () => void }

function TalkDialog({ entity, talk, onClose }: TalkDialogProps) {
  const { t } = useI18n()
  const { listing } = useOfferPage()
  const { rate } = useMoneyContext()
  const openDealroom = useDealRoomWay()
  const shared = {
    visible: talk !== null,
    onClose,
    onDone: () => openDealroom(talk!.dealId),
    mode: talk?.answered ? ('respond' as const) : ('create' as const),
    dealId: talk?.dealId ?? null,
    history: talk?.history,
  }
  const answeredId = talk?.answered?.id
  return entity === 'BID' ? (
    <BidActionModal
      {...shared}
      title={t('offer.detail.modals.bidTitle')}
      bidId={answeredId}
      initialAmount={(talk?.answered?.amount ?? Math.round(plnPriceOf(listing.price, rate))) || null}
      offerId={listing.id}
    />
  ) : (
    <AppointmentActionModal {...shared} title={t('offer.detail.modals.appointmentTitle')} appointmentId={answeredId} />
  )
}

/** Returns a function that opens the chat of the deal on this listing. */
export function useDealRoomWay() {
  const { t } = useI18n()
  const navigation = useNavigation()
  const { title } = useOfferPage().listing
  return (dealId: number) =>
    navigation.navigate('DealroomChat', { dealId, title: title || t('offer.detail.dealTitleFallback', { dealId }) })
}

// Two buttons share the width of a phone. They stay equally high if one title takes two lines.
const styles = StyleSheet.create({ frame: { flexGrow: 1 }, button: { flexGrow: 1, paddingHorizontal: 6 } })
