import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { type NegotiationHistoryEntry } from '@/domain/deals'
import { Button, ThemeProvider } from '@/ui'

import { HeartbeatWaitingPulse } from './decision/HeartbeatWaitingPulse'
import { OwnerFinalDecisionCta } from './decision/OwnerFinalDecisionCta'
import { Seal } from './panel/Seal'
import { PresentationCountdown } from './visit/PresentationCountdown'
import { AppointmentActionModal, BidActionModal } from '.'

const offered: NegotiationHistoryEntry = {
  action: 'COUNTERED',
  amount: 752_000,
  proposedDate: '2030-05-01T10:00:00Z',
  bidId: 1,
  appointmentId: 1,
  senderId: 2,
  createdAt: 0,
}

function Dialogs() {
  const [open, setOpen] = useState<'price' | 'answer' | 'date' | null>(null)
  const shared = { onClose: () => setOpen(null), dealId: 0 }
  return (
    <>
      <Button title="First price" kind="soft" onPress={() => setOpen('price')} />
      <Button title="Answer to a price" kind="soft" onPress={() => setOpen('answer')} />
      <Button title="Another date" kind="soft" onPress={() => setOpen('date')} />
      <BidActionModal {...shared} visible={open === 'price'} mode="create" initialAmount={713_000} />
      <BidActionModal
        {...shared}
        visible={open === 'answer'}
        mode="respond"
        bidId={1}
        initialAmount={752_000}
        quickAccept
        history={[offered]}
      />
      <AppointmentActionModal
        {...shared}
        visible={open === 'date'}
        mode="respond"
        appointmentId={1}
        history={[offered]}
      />
    </>
  )
}

export const dealRoomShowroom: { title: string; render: () => ReactNode }[] = [
  {
    title: 'Deal room',
    render: () => (
      <ThemeProvider mode="dark">
        <View style={styles.pieces}>
          <PresentationCountdown presentationIso="2099-05-01T10:00:00Z" />
          <HeartbeatWaitingPulse amount={515_000} />
          <OwnerFinalDecisionCta amount={515_000} onPress={() => {}} />
          <Seal title="ZAAKCEPTOWANY" text="TERMIN ZAAKCEPTOWANY PRZEZ OBIE STRONY" />
          <Dialogs />
        </View>
      </ThemeProvider>
    ),
  },
]

const styles = StyleSheet.create({ pieces: { gap: 16, padding: 16, borderRadius: 20, backgroundColor: '#1C1C1E' } })
