/*
 * Collects the radar's screens on one showroom page, so that they can be opened without going
 * through the app. Each button owns the open state of its screen and hands it to a render
 * function, together with a way to close it. The status control is shown directly, without a
 * button.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button } from '@/ui'

import { type CalibrationKind } from './calibration/calibrationFlow'
import { RadarAuthGateModal } from './calibration/RadarAuthGateModal'
import { RadarCalibration } from './calibration/RadarCalibration'
import { RadarStatus } from './controls/RadarStatus'
import { RadarCalibrationRitualOverlay } from './ritual/RadarCalibrationRitualOverlay'

type OpenProps = { isOpen: boolean; close: () => void }

/** Button that opens a full-screen component. */
function Opener({ title, render }: { title: string; render: (props: OpenProps) => ReactNode }) {
  // `count` is the key of the rendered screen, so each opening mounts it anew with fresh state.
  // Closing keeps the count: the screen stays mounted and only sees `isOpen` turn false.
  const [openings, setOpenings] = useState({ isOpen: false, count: 0 })
  const close = () => setOpenings(({ count }) => ({ isOpen: false, count }))
  return (
    <>
      <Button
        kind="soft"
        title={title}
        onPress={() => setOpenings(({ count }) => ({ isOpen: true, count: count + 1 }))}
      />
      <View key={openings.count}>{render({ isOpen: openings.isOpen, close })}</View>
    </>
  )
}

const calibration =
  (kind: CalibrationKind) =>
  ({ isOpen, close }: OpenProps) => <RadarCalibration visible={isOpen} kind={kind} session={0} onClose={close} />

/**
 * Cancel, login and register all just close the gate; nobody is signed in.
 */
const gate =
  (context: CalibrationKind) =>
  ({ isOpen, close }: OpenProps) => (
    <RadarAuthGateModal
      visible={isOpen}
      context={context}
      onCancel={close}
      onLoginPress={close}
      onRegisterPress={close}
    />
  )

/**
 * The callbacks do nothing, so the ritual doesn't close itself. Pressing its button again raises
 * the count and plays it from the start.
 */
const Ritual = () => (
  <View style={styles.stage}>
    <RadarCalibrationRitualOverlay
      cityLabel="Kraków"
      transactionType="SELL"
      matchingOffersCount={12}
      onFlyAwayBegin={() => {}}
      onComplete={() => {}}
    />
  </View>
)

export const radarShowroom: { title: string; render: () => ReactNode }[] = [
  {
    title: 'Radar: calibration',
    render: () => (
      <View style={styles.column}>
        <Opener title="Calibration of the radar" render={calibration('radar')} />
        <Opener title="Pushes about favorites" render={calibration('favorites')} />
        <Opener title="Gate of the radar" render={gate('radar')} />
        <Opener title="Gate of the favorites" render={gate('favorites')} />
        <Opener title="Ritual" render={({ isOpen }) => isOpen && <Ritual />} />
        <View style={styles.status}>
          <RadarStatus />
        </View>
      </View>
    ),
  },
]

const styles = StyleSheet.create({
  column: { gap: 12 },
  stage: { height: 760 },
  status: { height: 60 },
})
