import { navigationRef } from './navigation'
import { isSameUser, useAuthStore } from './session'

const currentPage = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined)

/**
 * For a page that opens after a wait: ask before the wait, and the answer tells afterwards whether the same user still
 * looks at the same page. Whoever went on to something else has no use for it any more; a closed sheet doesn't count.
 */
export function createPageCheck(): () => boolean {
  const page = currentPage()
  const { user } = useAuthStore.getState()
  return () => currentPage() === page && isSameUser(user?.id)
}
