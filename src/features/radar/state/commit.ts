import { registerPushNotifications, syncPushDevicePreferences } from '@/core/push'
import { isSameUser, useAuthStore } from '@/core/session'

import { isRadarFactoryDefaults, type RadarFilters } from '../matching/filters'
import { type Calibration } from './calibration'
import { useRadarStore } from './radarStore'
import { pushRadarRecentArea, saveRadarCommittedState } from './savedCalibrations'
import { postPreference } from './savedPreference'
import { logRadarCalibrationSearch } from './searchLog'

/** Puts a calibration into force; `pushNotifications` switches the radar on or off. */
export async function commitCalibration({ filters, mapBounds }: Calibration): Promise<void> {
  const { user, token, setRadarActive } = useAuthStore.getState()
  if (!user || !token) return
  const isOn = filters.pushNotifications
  // A radar that was reset and switched off has no area. One that is on may have an area and nothing else.
  const isEmptied = !isOn && isRadarFactoryDefaults(filters)
  const calibration = { filters, mapBounds: isEmptied ? null : mapBounds }
  useRadarStore.setState({ applied: calibration, draft: null, isRestored: true })
  const kept = [setRadarActive(isOn), saveRadarCommittedState(user.id, calibration), pushRadarRecentArea(calibration)]
  // Not awaited, because `postPreference` retries by itself.
  postPreference({ userId: user.id, token }, calibration)
  if (isOn) void registerPushNotifications(token, { showPrompt: true })
  logRadarCalibrationSearch(calibration)
  await Promise.all(kept)
}

/** Sends the settings for pushes about favorites. Returns false if that failed. */
export async function commitFavorites(favoritesFilters: RadarFilters): Promise<boolean> {
  const { user, token } = useAuthStore.getState()
  useRadarStore.setState({ favoritesFilters })
  const isOn = favoritesFilters.pushNotifications
  const favorites = {
    enabled: isOn,
    notifyPriceChange: favoritesFilters.favoritesNotifyPriceChange,
    notifyDealProposals: favoritesFilters.favoritesNotifyDealProposals,
    notifyStatusChange: favoritesFilters.favoritesNotifyStatusChange,
    notifyNewSimilar: favoritesFilters.favoritesNotifyNewSimilar,
    notifyIncludeAmounts: false,
  }
  const isSaved = await syncPushDevicePreferences({ authToken: token, devicePreferences: { favorites } })
  if (isSaved && isSameUser(user?.id)) useRadarStore.setState({ areFavoritePushesOn: isOn })
  return isSaved
}
