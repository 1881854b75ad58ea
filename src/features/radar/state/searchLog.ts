/*
 * Logs a calibration as a user search, in the same form as the preferences sent to the service,
 * unless its filters are factory defaults.
 */
import { logUserSearchEvent } from '@/data/searchHistory'

import { isRadarFactoryDefaults } from '../matching/filters'
import { areaOf, type Calibration } from './calibration'
import { toPreference } from './savedPreference'

export function logRadarCalibrationSearch(calibration: Calibration) {
  if (isRadarFactoryDefaults(calibration.filters)) return
  logUserSearchEvent('radar_calibration', userId => toPreference(userId, calibration), areaOf(calibration))
}
