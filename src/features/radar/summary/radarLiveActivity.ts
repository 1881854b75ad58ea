import { t } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { notifications } from '@/platform/notifications'
import { storage } from '@/platform/storage'

import { type RadarLiveActivitySnapshot } from './snapshot'
import { formatRadarLiveActivityLines } from './summaryLines'

/** Identifier of the sticky summary, of which there is at most one. */
const RADAR_NOTIFICATION_ID = 'brontavi-radar-live-activity-sticky'

/** Stores the identifier in use, which may come from an older version of the app. */
const RADAR_NOTIFICATION_KEY = '@brontavi_radar_live_activity_notification_id'

const RENEWAL_MS = 45_000

let lastPost = { signature: '', at: 0 }
let lastTask: Promise<void> = Promise.resolve()

/** Runs one task at a time, or a summary could be posted after the radar was switched off. Ignores failures. */
function enqueue(task: () => Promise<void>): Promise<void> {
  lastTask = lastTask.then(task).catch(() => {})
  return lastTask
}

/** Posts the summary if it has changed or is older than `RENEWAL_MS`. `force` posts it in any case. */
export const syncRadarLiveActivity = (snapshot: RadarLiveActivitySnapshot, { force = false } = {}): Promise<void> =>
  enqueue(async () => {
    const signature = signatureOf(snapshot)
    const isDue = force || signature !== lastPost.signature || Date.now() - lastPost.at >= RENEWAL_MS
    if (!isDue || !useAuthStore.getState().isRadarActive) return
    if ((await notifications.readPermission()) !== 'granted') return
    await dismiss()
    await notifications.post(
      {
        title: t('radar.summary.title'),
        subtitle: t('radar.summary.watching'),
        body: formatRadarLiveActivityLines(snapshot).join('\n'),
        isSilent: true,
        isSticky: true,
        data: { feature: 'radar_live_activity', snapshot },
      },
      RADAR_NOTIFICATION_ID,
    )
    await storage.set(RADAR_NOTIFICATION_KEY, RADAR_NOTIFICATION_ID)
    lastPost = { signature, at: Date.now() }
  })

/** Changes of these fields post a new notification at once; others wait for the next one. */
const signatureOf = (snapshot: RadarLiveActivitySnapshot) =>
  JSON.stringify([
    snapshot.newMatchesCount,
    snapshot.activeMatchesCount,
    snapshot.city,
    snapshot.localityCountryCode,
    snapshot.transactionType,
    snapshot.propertyType,
    snapshot.minMatchThreshold,
    snapshot.districts,
  ])

/** Removes the summary. Never rejects. */
export const stopRadarLiveActivity = (): Promise<void> =>
  enqueue(async () => {
    lastPost = { signature: '', at: 0 }
    await dismiss()
  })

async function dismiss() {
  const take = (identifier: string) => notifications.dismiss(identifier).catch(() => {})
  await take(RADAR_NOTIFICATION_ID)
  const posted = await storage.get(RADAR_NOTIFICATION_KEY)
  if (posted && posted !== RADAR_NOTIFICATION_ID) await take(posted)
  await storage.remove(RADAR_NOTIFICATION_KEY)
}

/**
 * Removes the summary when the radar is switched off, and when a user appears whose radar is off: the summary may be
 * left from another user or the last run.
 */
export const syncRadarActivity = (): (() => void) =>
  useAuthStore.subscribe(({ isRadarActive, user }, before) => {
    if (!isRadarActive && (before.isRadarActive || user?.id !== before.user?.id)) void stopRadarLiveActivity()
  })
