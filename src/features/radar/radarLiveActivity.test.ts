import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { notificationsStandIn } from '@/platform/notifications/standIn'
import { storageStandIn } from '@/platform/storage/standIn'

import { keepRadarActivityInStep } from './radarLiveActivity'

const summaries = ['brontavi-radar-live-activity-sticky', 'old', 'other']

test('no summary outlives its radar, nor one of the last run', async () => {
  const stop = keepRadarActivityInStep()
  for (const change of [{ isRadarActive: false }, { user: normalizeUser({ id: 7 }) }]) {
    notificationsStandIn.posted = summaries.map(identifier => ({ identifier, content: { title: '', body: '' } }))
    storageStandIn.values['@brontavi_radar_live_activity_notification_id'] = 'old'
    // Sets the state before the change: radar on for the first round, off with no user for the
    // second.
    useAuthStore.setState({ isRadarActive: 'isRadarActive' in change, user: null })
    useAuthStore.setState(change)
    // The subscriber doesn't wait for the removal, so a timer lets its promises settle.
    await new Promise(resolve => setTimeout(resolve))
    expect(notificationsStandIn.posted.map(({ identifier }) => identifier)).toEqual(['other'])
  }
  stop()
})
