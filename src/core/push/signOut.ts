import { notifications } from '@/platform/notifications'
import { storage } from '@/platform/storage'

import { isLost, request } from '../api'
import { runAfterOutage } from '../connection'
import { isSameUser, useAuthStore } from '../session'

export const DEVICE_PATH = '/api/notifications/device'
export const PUSH_TOKEN_KEY = 'pushToken'

let leaving: Promise<void> | undefined

/** The next user's registration begins after it. */
export const lastUserHasLeft = () => leaving

useAuthStore.subscribe(({ user }, { user: left, token }) => {
  if (left && token && user?.id !== left.id) leaving = stopNotifying(left.id, token)
})

/** What comes shows its words on the locked screen, too, whoever has the device by then. */
async function stopNotifying(userId: number, token: string) {
  const expoPushToken = await storage.get(PUSH_TOKEN_KEY)
  const tellService = () => request(DEVICE_PATH, { method: 'DELETE', token, body: { expoPushToken } })
  const forgetDevice = async () => {
    const answer = await tellService()
    if (!answer.ok && isLost(answer)) runAfterOutage(() => void (isSameUser(userId) || tellService()))
  }
  // Side by side: Android may try for half a minute to give its token back.
  await Promise.all([expoPushToken && forgetDevice(), storage.remove(PUSH_TOKEN_KEY), notifications.stopAll()])
}
