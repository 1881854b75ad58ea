import { navigationRef } from './navigation'
import { isSameUser, useAuthStore } from './session'

const currentPage = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined)

/**
 * For a page that opens after an `await`: call this before. The returned function tells whether the same user is still
 * on the same page; if not, don't open the new one. Closing a sheet is no change of page.
 */
export function createPageCheck(): () => boolean {
  const page = currentPage()
  const { user } = useAuthStore.getState()
  return () => currentPage() === page && isSameUser(user?.id)
}
