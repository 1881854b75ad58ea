import { useEffect, useEffectEvent, useRef } from 'react'

import { runAfterInteractions } from '@/core/hooks'
import { isSameUser, useAuthStore } from '@/core/session'
import { Layer, useLayerIsOpen } from '@/ui'

import { RadarCalibrationRitualOverlay } from '../ritual/RadarCalibrationRitualOverlay'
import { type Calibration } from '../state/calibration'
import { commitCalibration } from '../state/commit'

type CalibrationRitualProps = { calibration: Calibration; matchCount: number; onClose: () => void }

/** Plays the radar animation and applies the calibration. Touches and the back button do nothing meanwhile. */
export const CalibrationRitual = ({ visible, ...props }: CalibrationRitualProps & { visible: boolean }) => (
  <Layer isOpen={visible} onBack={stay}>
    <Performance {...props} />
  </Layer>
)

const stay = () => {}

function Performance({ calibration, matchCount, onClose }: CalibrationRitualProps) {
  const isOpen = useLayerIsOpen()
  const isApplied = useRef(false)

  // A tapped notification may open another page. On return the animation restarts, unless it has
  // already applied the calibration.
  useEffect(() => {
    if (!isOpen && isApplied.current) onClose()
  }, [isOpen, onClose])

  const apply = () => {
    isApplied.current = true
    runAfterInteractions(() => void commitCalibration(calibration))
  }
  // Applies the calibration even if the animation is cut short, such as by a tapped notification.
  const onLeave = useEffectEvent((userId: number | undefined) => {
    if (!isApplied.current && isSameUser(userId)) apply()
  })
  useEffect(() => {
    const { user } = useAuthStore.getState()
    return () => onLeave(user?.id)
  }, [])
  if (!isOpen) return null
  const { city, transactionType } = calibration.filters
  return (
    <RadarCalibrationRitualOverlay
      cityLabel={city}
      transactionType={transactionType}
      matchingOffersCount={matchCount}
      onFlyAwayBegin={apply}
      onComplete={onClose}
    />
  )
}
