import { device } from '@/platform/device'
import { links } from '@/platform/links'
import { review } from '@/platform/review'
import { settings } from '@/settings'

import { asRecord } from './read'
import { savedRecord } from './saved'

/** What decides whether the user may be asked to rate the app. Times are in milliseconds since the epoch. */
type AppRatingState = {
  installAt: number
  /** How often the app was started. */
  sessions: number
  positiveMoments: number
  lastPromptAt: number | null
  /** When the user rated with four or five stars. */
  completedAt: number | null
  softDeclines: number
}

/** "soft": the user doesn't like the app, or gave few stars. "declined": closed without choosing a star. */
export type AppRatingOutcome = 'completed' | 'soft' | 'declined'

const STORAGE_KEY = '@brontavi:appRating:v1'
const DAY_MS = 86_400_000
const loadedAt = Date.now()

const initial: AppRatingState = {
  installAt: loadedAt,
  sessions: 0,
  positiveMoments: 0,
  lastPromptAt: null,
  completedAt: null,
  softDeclines: 0,
}

const saved = savedRecord(STORAGE_KEY, (stored): AppRatingState => ({ ...initial, ...asRecord(stored) }))

const changeState = (change: (state: AppRatingState) => Partial<AppRatingState>) =>
  saved.change(state => ({ ...state, ...change(state) }))

/** Counts a start of the app. */
export const bootstrapAppRatingSession = () => changeState(({ sessions }) => ({ sessions: sessions + 1 }))

/** Counts a moment in which the user is likely to be glad about the app. */
export async function recordPositiveAppMoment(_reason: string): Promise<void> {
  await changeState(({ positiveMoments }) => ({ positiveMoments: positiveMoments + 1 }))
  for (const listener of [...listeners]) {
    try {
      listener()
    } catch (error) {
      console.warn('A listener for the rating prompt failed.', error)
    }
  }
}

/** Notes how a prompt ended. */
export const markAppRatingPromptShown = (outcome: AppRatingOutcome) =>
  changeState(({ completedAt, softDeclines }) => ({
    lastPromptAt: Date.now(),
    completedAt: outcome === 'completed' ? Date.now() : completedAt,
    softDeclines: outcome === 'soft' ? softDeclines + 1 : softDeclines,
  }))

export async function shouldOfferAppRatingPrompt(): Promise<boolean> {
  if (!review.hasStore) return false
  const state = await saved.get()
  const daysSince = (time: number) => (Date.now() - time) / DAY_MS
  if (state.completedAt || state.sessions < 3 || state.positiveMoments < 1 || daysSince(state.installAt) < 1)
    return false
  return !state.lastPromptAt || daysSince(state.lastPromptAt) >= (state.softDeclines >= 2 ? 120 : 90)
}

const listeners = new Set<() => void>()

/** Calls `listener` after each positive moment. Returns the unsubscribe function. */
export function subscribeAppRatingPromptEvaluation(listener: () => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Asks for a review inside the app, or else opens the app's page in the store. False if neither is possible. */
export const requestNativeStoreReview = async (): Promise<boolean> =>
  (await review.request()) ||
  links.open(device.platform === 'ios' ? getAppStoreReviewUrl() : `market://details?id=${settings.playStoreId}`)

export const getAppStoreReviewUrl = () => `https://apps.apple.com/app/id${settings.appStoreId}?action=write-review`
