import { useEffect, useRef } from 'react'

import { runAfterInteractions } from '@/core/hooks'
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
