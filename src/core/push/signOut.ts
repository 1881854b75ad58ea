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

/** What the service has yet to end, as JSON. It lies in the safe for secrets, as it holds the session of who has left. */
const LEFT_KEY = 'left_push'
type LeftPush = { userId: number; token: string; expoPushToken: string | null }

/** Of the last registration that was sent. The service may have accepted it, even if no answer has arrived. */
let sentToken: string | null = null

export const recordRegistration = (expoPushToken: string) => void (sentToken = expoPushToken)

let leaving: Promise<void> | undefined

/** The next user's registration begins after it. What the last run could not end is ended first. */
export const waitForPushSignOut = () => (leaving ??= resume())

useAuthStore.subscribe(({ user }, { user: left, token }) => {
  if (left && token && user?.id !== left.id) leaving = stopNotifying(left.id, token)
})

/** What comes shows its words on the locked screen, too, whoever has the device by then. */
async function stopNotifying(userId: number, token: string) {
  const expoPushToken = sentToken ?? (await storage.get(PUSH_TOKEN_KEY))
  sentToken = null
  const left = { userId, token, expoPushToken }
  if (expoPushToken) await secureStorage.set(LEFT_KEY, JSON.stringify(left))
  // Side by side: Android may try for half a minute to give its token back.
  await Promise.all([expoPushToken && endPushes(left), storage.remove(PUSH_TOKEN_KEY), notifications.stopAll()])
}

async function resume() {
  const left = asRecord(parseJson(await secureStorage.get(LEFT_KEY)))
  if (left.token) await endPushes(left as LeftPush)
}

/** Without an answer it's tried again: when the service can be reached, or at the next start. */
async function endPushes(left: LeftPush): Promise<void> {
  const { userId, token, expoPushToken } = left
  // Who has come back gets them again.
  if (!isSameUser(userId)) {
    const answer = await request(DEVICE_PATH, { method: 'DELETE', token, body: { expoPushToken } })
    if (!answer.ok && isUnanswered(answer)) return runWhenOnline(() => void endPushes(left))
  }
  await secureStorage.remove(LEFT_KEY)
}
