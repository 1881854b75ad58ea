import { useState } from 'react'

import { type Calibration } from '../state/calibration'
import { type CalibrationKind } from './calibrationFlow'
import { CalibrationRitual } from './CalibrationRitual'
import { CalibrationSheet } from './CalibrationSheet'

type RadarCalibrationProps = {
  visible: boolean
  kind: CalibrationKind
  /** Counts the openings. As a React key, it gives each of them fresh state. */
  session: number
  onClose: () => void
}

/** Sets the radar, or the pushes about favorites. */
export const RadarCalibration = (props: RadarCalibrationProps) => <Session key={props.session} {...props} />

function Session({ visible, kind, onClose }: RadarCalibrationProps) {
  const [applied, setApplied] = useState<{ calibration: Calibration; matchCount: number }>()
  return applied ? (
    <CalibrationRitual visible={visible} {...applied} onClose={onClose} />
  ) : (
    <CalibrationSheet
      visible={visible}
      kind={kind}
      onClose={onClose}
      onScan={(calibration, matchCount) => setApplied({ calibration, matchCount })}
    />
  )
}
