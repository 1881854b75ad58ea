import { useEffect, useEffectEvent } from 'react'

import { type JsonRecord } from '@/core/read'
import { notifications } from '@/platform/notifications'

import { closeCalibration } from '../calibration/calibrationFlow'

const KIND_FIELDS = ['target', 'targetType', 'type', 'notificationType', 'entity']
const ID_FIELDS = ['offerId', 'offer_id', 'listingId', 'propertyId', 'dealId', 'deal_id', 'threadId']

/** Whether a push is about the radar's matches, not about a single listing or conversation. */
export function isMatchPush(data: JsonRecord): boolean {
  if (/^radar_match(es)?$/i.test(String(data.feature))) return true
  return (
    KIND_FIELDS.some(field => /radar|match/i.test(String(data[field] ?? ''))) && ID_FIELDS.every(field => !data[field])
  )
}

/** Calls `run` when a push about matches is tapped. */
export function useMatchPushTaps(run: () => void) {
  const onTap = useEffectEvent(run)
  useEffect(
    () =>
      notifications.onTapped(({ notification }) => {
        if (!isMatchPush(notification.data)) return
        closeCalibration('radar')
        onTap()
      }),
    [],
  )
}
