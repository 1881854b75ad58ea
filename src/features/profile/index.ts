import { quietPiece } from '@/ui'

/** Asks a content user to rate the app. For the shell, from the end of the launch animation on. */
export const AppRatingPrompt = quietPiece(async () => (await import('./rating/AppRatingPrompt')).AppRatingPrompt)
