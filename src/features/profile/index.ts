import { lazyWithoutFallback } from '@/ui'

/** Asks a satisfied user to rate the app. Mounted by `shell` once the launch animation has ended. */
export const AppRatingPrompt = lazyWithoutFallback(
  async () => (await import('./rating/AppRatingPrompt')).AppRatingPrompt,
)
