import { useAuthStore } from '@/core/session'
import { notifications } from '@/platform/notifications'
import { storage } from '@/platform/storage'

/** The sticky summary of what the radar watches: there is one at most, under this identifier. */
export const RADAR_NOTIFICATION_ID = 'brontavi-radar-live-activity-sticky'

/** Holds the identifier under which it was posted, perhaps by an older version of the app. */
export const RADAR_NOTIFICATION_KEY = '@brontavi_radar_live_activity_notification_id'

/** Takes the summary away. Never fails. */
export async function stopRadarLiveActivity(): Promise<void> {
  const dismiss = (identifier: string) => notifications.dismiss(identifier).catch(() => {})
  await dismiss(RADAR_NOTIFICATION_ID)
  const posted = await storage.get(RADAR_NOTIFICATION_KEY)
  if (posted && posted !== RADAR_NOTIFICATION_ID) await dismiss(posted)
  await storage.remove(RADAR_NOTIFICATION_KEY)
}

/** No summary outlives the radar that it tells of: not a radar switched off, nor one of another user or of the last run. */
export const keepRadarActivityInStep = (): (() => void) =>
  useAuthStore.subscribe(({ isRadarActive, user }, before) => {
    if (!isRadarActive && (before.isRadarActive || user?.id !== before.user?.id)) void stopRadarLiveActivity()
  })
