import { failureText, type Result } from '@/core/api'
import { type IsCurrent, useHasPassed, useTask } from '@/core/hooks'
import { type TextKey, useI18n } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { isSameUser, useAuthStore } from '@/core/session'
import { cancelOpenHouseEvent, cancelOpenHouseReservation, reserveOpenHouseSlot } from '@/data/openHouses'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'
import { Button, confirm, showDialog, StickyFooter } from '@/ui'

import { askToSignIn } from '../shared/askToSignIn'
import { offerVisitCalendar } from './offerVisitCalendar'
import { OPEN_HOUSE_FILL } from './openHouseColor'
import { slotStateOf } from './slotState'

type OpenHouseFooterProps = {
  event: OpenHouseEvent
  /** The selected slot. */
  slot: OpenHouseSlot | undefined
  visit: { guestCount: number; note: string }
  onLeave: () => void
  onHeight: (height: number) => void
}

/** Guests book or cancel their visit, the host cancels the event. */
export function OpenHouseFooter({ event, slot, visit, onLeave, onHeight }: OpenHouseFooterProps) {
  const { t } = useI18n()
  const title = t('openHouse.event.title')
  const isOver = useHasPassed(slot?.endsAt ?? null)
  const state = slot && slotStateOf(slot, event, isOver)

  const { isBusy, run } = useTask(async (isCurrent, work: (isCurrent: IsCurrent) => Promise<void>) => work(isCurrent))

  /** Returns the changed event. Null after a failure, which shows a dialog unless the user has signed out. */
  const changed = async (call: Promise<Result<OpenHouseEvent>>, failure: TextKey): Promise<OpenHouseEvent | null> => {
    const { user } = useAuthStore.getState()
    const answer = await call
    if (!isSameUser(user?.id)) return null
    if (answer.ok) return answer.value
    void showDialog({ title, text: failureText(answer, t(failure)) })
    return null
  }

  const reserve = async () => {
    if (!slot) return
    if (!currentSession()) {
      const page = { name: 'OpenHouseEvent', params: { eventId: event.id, visit: { slotId: slot.id, ...visit } } }
      return void askToSignIn(title, t('openHouse.event.loginRequired'), page)
    }
    const booked = await changed(reserveOpenHouseSlot(event, slot.id, visit), 'openHouse.failures.reserve')
    if (booked) void offerVisitCalendar(booked, slot)
  }

  const cancelVisit = async () => {
    if (slot && (await changed(cancelOpenHouseReservation(event, slot), 'openHouse.failures.cancelReservation'))) {
      void showDialog({ title, text: t('openHouse.event.cancelSuccess') })
    }
  }

  const cancelEvent = async (isCurrent: IsCurrent) => {
    const cta = t('openHouse.event.manageCancel')
    const text = t('openHouse.event.confirmCancelEvent')
    // The page may show another event by now.
    if (!(await confirm({ title: cta, text, yes: cta, isDestructive: true })) || !isCurrent()) return
    const cancelled = await changed(cancelOpenHouseEvent(event), 'openHouse.failures.update')
    if (cancelled && isCurrent()) onLeave()
  }

  const danger = { kind: 'soft', color: 'danger', isBusy } as const
  return (
    <StickyFooter onHeight={onHeight}>
      {event.isHost ? (
        <Button title={t('openHouse.event.manageCancel')} {...danger} onPress={() => run(cancelEvent)} />
      ) : state === 'own' ? (
        <Button title={t('openHouse.event.cancelReservation')} {...danger} onPress={() => run(cancelVisit)} />
      ) : (
        <Button
          title={t(slot ? 'openHouse.event.reserveCta' : 'openHouse.event.pickSlotCta')}
          color={OPEN_HOUSE_FILL}
          isBusy={isBusy}
          disabled={state !== 'free'}
          onPress={() => run(reserve)}
        />
      )}
    </StickyFooter>
  )
}
