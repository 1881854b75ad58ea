import { notifications } from '@/platform/notifications'
import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { isUnanswered, request } from '../api'
import { runWhenOnline } from '../connectivity'
import { asRecord } from '../read'
import { isSameUser, useAuthStore } from '../session'
import { parseJson } from '../values'

export const DEVICE_PATH = '/api/notifications/device'
export const PUSH_TOKEN_KEY = 'pushToken'

/** The registration that is still to be ended, as JSON. In secure storage, because it contains a session token. */
const LEFT_KEY = 'left_push'
type PendingUnregistration = { userId: number; token: string; expoPushToken: string | null }

/** Push token of the last registration that was sent. The service may have accepted it without a response. */
let sentToken: string | null = null

export const recordRegistration = (expoPushToken: string) => void (sentToken = expoPushToken)

let leaving: Promise<void> | undefined

/** The next user registers after this. Also ends the registration that the last run of the app couldn't end. */
export const waitForPushSignOut = () => (leaving ??= resume())

useAuthStore.subscribe(({ user }, { user: left, token }) => {
  if (left && token && user?.id !== left.id) leaving = stopNotifying(left.id, token)
})

/** Unregisters the device: pushes for this user would still show on its lock screen. */
async function stopNotifying(userId: number, token: string) {
  const expoPushToken = sentToken ?? (await storage.get(PUSH_TOKEN_KEY))
  sentToken = null
  const left = { userId, token, expoPushToken }
  if (expoPushToken) await secureStorage.set(LEFT_KEY, JSON.stringify(left))
  // In parallel, because deleting the push token may take half a minute on Android.
  await Promise.all([expoPushToken && unregisterDevice(left), storage.remove(PUSH_TOKEN_KEY), notifications.stopAll()])
}

async function resume() {
  const left = asRecord(parseJson(await secureStorage.get(LEFT_KEY)))
  if (left.token) await unregisterDevice(left as PendingUnregistration)
}

/** Without a response, tries again when the service can be reached, or at the next start. */
async function unregisterDevice(left: PendingUnregistration): Promise<void> {
  const { userId, token, expoPushToken } = left
  // Skipped if the same user has signed in again: the device stays registered.
  if (!isSameUser(userId)) {
    const answer = await request(DEVICE_PATH, { method: 'DELETE', token, body: { expoPushToken } })
    if (!answer.ok && isUnanswered(answer)) return runWhenOnline(() => void unregisterDevice(left))
  }
  await secureStorage.remove(LEFT_KEY)
}
