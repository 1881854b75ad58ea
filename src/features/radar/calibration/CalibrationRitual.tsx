import { useEffect, useEffectEvent, useRef } from 'react'

import { runAfterInteractions } from '@/core/hooks'
import { isSameUser, useAuthStore } from '@/core/session'
import { Layer, useLayerIsOpen } from '@/ui'

import { RadarCalibrationRitualOverlay } from '../ritual/RadarCalibrationRitualOverlay'
import { type Calibration } from '../state/calibration'
import { commitCalibration } from '../state/commit'

type CalibrationRitualProps = { calibration: Calibration; matchCount: number; onClose: () => void }

/** The radar goes to work with a calibration. Nothing can be touched meanwhile. */
export const CalibrationRitual = ({ visible, ...props }: CalibrationRitualProps & { visible: boolean }) => (
  <Layer isOpen={visible} onBack={stay}>
    <Performance {...props} />
  </Layer>
)

const stay = () => {}

function Performance({ calibration, matchCount, onClose }: CalibrationRitualProps) {
  const isOpen = useLayerIsOpen()
  const isApplied = useRef(false)

  // A notification may open another page. Back from there it begins anew, unless all was done.
  useEffect(() => {
    if (!isOpen && isApplied.current) onClose()
  }, [isOpen, onClose])

  const apply = () => {
    isApplied.current = true
    runAfterInteractions(() => void commitCalibration(calibration))
  }
  // Whoever cuts it short, such as by a tapped notification, has applied the radar all the same.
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
