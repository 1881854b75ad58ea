import Power from 'lucide-react-native/icons/power'
import ScanLine from 'lucide-react-native/icons/scan-line'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { isSameUser, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, showDialog } from '@/ui'

import { type Calibration, withArea } from '../../state/calibration'
import { commitCalibration, commitFavorites } from '../../state/commit'
import { shownCalibration, useRadarStore } from '../../state/radarStore'
import { useEdited, useEditor } from './editor'
import { useCountMatches } from './useCountMatches'

type ApplyProps = { onClose: () => void }

export type ApplyRadarProps = ApplyProps & {
  /** Called when the radar is on: starts the animation that applies the calibration. */
  onScan: (calibration: Calibration, matchCount: number) => void
}

export function ApplyRadar({ onClose, onScan }: ApplyRadarProps) {
  const { t } = useI18n()
  const editor = useEditor()
  const isOn = useEdited(filters => filters.pushNotifications)
  const countMatches = useCountMatches()
  const { isBusy, run: apply } = useTask(async () => {
    haptic('heavy')
    const calibration = withArea(editor.getState(), shownCalibration(useRadarStore.getState()))
    if (isOn) return onScan(calibration, countMatches(calibration))
    await commitCalibration(calibration)
    haptic('success')
    onClose()
  })
  return (
    <Button
      title={t(isOn ? 'radar.calibration.applyAndScan' : 'radar.calibration.disableRadar')}
      icon={isOn ? ScanLine : Power}
      color={isOn ? '#A67C14' : '#8E8E93'}
      isBusy={isBusy}
      onPress={apply}
    />
  )
}

export function ApplyFavorites({ onClose }: ApplyProps) {
  const { t } = useI18n()
  const editor = useEditor()
  const isOn = useEdited(filters => filters.pushNotifications)
  const { isBusy, run: apply } = useTask(async isCurrent => {
    haptic('heavy')
    const { user } = useAuthStore.getState()
    const isSaved = await commitFavorites(editor.getState())
    if (!isSameUser(user?.id)) return
    // If the user has closed the calibration meanwhile, `onClose` could close a reopened one. Failures still show.
    if (isCurrent()) onClose()
    if (isSaved) return haptic('success')
    void showDialog({ title: t('radar.home.alertPushSaveFailed'), text: t('radar.home.alertPushSaveFailedBody') })
  })
  return (
    <Button
      title={t(isOn ? 'radar.calibration.saveSettings' : 'radar.calibration.disableDever')}
      icon={isOn ? ScanLine : Power}
      color={isOn ? '#B0568A' : '#8E8E93'}
      isBusy={isBusy}
      onPress={apply}
    />
  )
}
