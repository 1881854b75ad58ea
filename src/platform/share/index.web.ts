import { type Share } from './types'

export type * from './types'

export const share: Share = async ({ title, message }) => {
  if (!navigator.share) return copy(message)
  try {
    await navigator.share({ title, text: message })
    return 'shared'
  } catch (error) {
    return error instanceof Error && error.name === 'AbortError' ? 'dismissed' : copy(message)
  }
}

const copy = async (message: string) => {
  try {
    await navigator.clipboard.writeText(message)
    return 'copied'
  } catch {
    return 'unavailable'
  }
}
