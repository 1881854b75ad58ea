import { device } from '@/platform/device'
import { type NotificationChannel, notifications } from '@/platform/notifications'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'

import { isNetworkFailure, request } from '../api'
import { t } from '../i18n'
import { isSameUser, useAuthStore } from '../session'
import { normalizeToken } from '../session/token'
import { primary } from '../theme'
import { parseJson } from '../values'
import { wait } from '../wait'
import { buildFavoritesPayload, type DevicePreferences } from './favorites'
import { DEVICE_PATH, PUSH_TOKEN_KEY, recordRegistration, waitForPushSignOut } from './signOut'

const ATTEMPTS = 3
const PAUSE_MS = 600

export const CONTACT_CHANNEL_ID = 'contact-messages'

const buzz = { vibrationPattern: [0, 250, 250, 250], lightColor: primary }
// Created at each registration: Android's settings show the channel's name, which depends on the language.
const channels = (): NotificationChannel[] => [
  { id: 'default', name: 'default', importance: 'max', ...buzz },
  { id: CONTACT_CHANNEL_ID, name: t('contact.push.channel'), importance: 'high', ...buzz },
]

type AuthToken = string | null | undefined

/** Registers the device for pushes to the signed-in user. Returns true if the service accepted. */
export async function registerPushNotifications(
  authToken: AuthToken,
  { showPrompt = false }: { showPrompt?: boolean } = {},
): Promise<boolean> {
  const token = normalizeToken(authToken)
  const { user } = useAuthStore.getState()
  if (!token || !device.isPhysical) return false
  try {
    await waitForPushSignOut()
    if (!(await isPermitted(showPrompt))) return false
    for (const channel of channels()) await notifications.setChannel(channel)
    const pushToken = await notifications.getPushToken(settings.pushProjectId)
    if (!pushToken) return false
    const isAccepted = await sendPatiently(token, pushToken, user?.id)
    if (isAccepted) await storage.set(PUSH_TOKEN_KEY, pushToken)
    return isAccepted
  } catch (error) {
    console.warn('This device could not be registered for push notifications.', error)
    return false
  }
}

/** Sends the user's notification settings. Returns true if the service accepted. */
export async function syncPushDevicePreferences({
  authToken,
  devicePreferences,
}: {
  authToken: AuthToken
  devicePreferences?: DevicePreferences
}): Promise<boolean> {
  const token = normalizeToken(authToken)
  if (!token || !device.isPhysical) return false
  const { user } = useAuthStore.getState()
  const favoritesKey = getFavoritesKey()
  try {
    const pushToken = (await storage.get(PUSH_TOKEN_KEY)) || (await askForPushToken())
    // Reading the push token may take long, and the user may have signed out meanwhile.
    if (!pushToken || !isSameUser(user?.id)) return false
    const body = describeDevice(pushToken, devicePreferences)
    const { ok } = await request(DEVICE_PATH, { method: 'POST', token, body })
    if (ok) await storage.set(favoritesKey, JSON.stringify(body.favorites))
    return ok
  } catch {
    return false
  }
}

let isPrompting = false

/** Asks for the permission if the user hasn't decided yet. Never opens a second dialog while one is open. */
export async function promptPushNotificationsForMessagesTab(authToken: AuthToken): Promise<void> {
  if (!normalizeToken(authToken) || !device.isPhysical) return
  const permission = await notifications.readPermission().catch(() => 'denied')
  if (permission === 'denied' || isPrompting) return
  isPrompting = permission !== 'granted'
  await registerPushNotifications(authToken, { showPrompt: isPrompting })
  isPrompting = false
}

async function isPermitted(showPrompt: boolean) {
  const permission = await notifications.readPermission()
  const mayAsk = showPrompt && permission === 'undetermined'
  return (mayAsk ? await notifications.requestPermission() : permission) === 'granted'
}

async function askForPushToken() {
  const pushToken = await notifications.getPushToken(settings.pushProjectId)
  if (pushToken) await storage.set(PUSH_TOKEN_KEY, pushToken)
  return pushToken
}

const describeDevice = (expoPushToken: string, devicePreferences?: DevicePreferences) => ({
  expoPushToken,
  platform: device.platform.toUpperCase(),
  deviceModel: device.model ?? 'Unknown',
  appVersion: device.appVersion ?? '1.0',
  favorites: buildFavoritesPayload(devicePreferences?.favorites),
  devicePreferences,
})

/** Retries only if no response arrived: a refusal is final. */
async function sendPatiently(token: string, pushToken: string, userId: number | undefined) {
  for (let attempt = 1; attempt <= ATTEMPTS; attempt++) {
    if (attempt > 1) await wait(PAUSE_MS)
    // Read for each attempt, because the user may have changed the settings during the last one.
    const favorites = buildFavoritesPayload(await readSyncedFavorites())
    const body = describeDevice(pushToken, { favorites })
    // Otherwise the device would get pushes for a user who has signed out.
    if (!isSameUser(userId)) return false
    recordRegistration(pushToken)
    const answer = await request(DEVICE_PATH, { method: 'POST', token, body })
    if (answer.ok) return true
    if (!isNetworkFailure(answer)) {
      const reason = JSON.stringify(answer.data).slice(0, 200)
      console.warn(`The service refused to register this device: ${answer.status} ${reason}`)
      return false
    }
  }
  console.warn(`No answer from ${DEVICE_PATH} after ${ATTEMPTS} attempts.`)
  return false
}

// A registration replaces the service's record of the device, so it must repeat the user's settings.
const getFavoritesKey = () => `@brontavi_push_favorites_v1_${useAuthStore.getState().user?.id}`

const readSyncedFavorites = async (): Promise<unknown> => parseJson(await storage.get(getFavoritesKey()))
