import { lazyWithoutFallback } from '@/ui'

/** Asks a content user to rate the app. For the shell, from the end of the launch animation on. */
export const AppRatingPrompt = lazyWithoutFallback(
  async () => (await import('./rating/AppRatingPrompt')).AppRatingPrompt,
)
