/*
 * Chooses between profile and sign-in by the user in the store, so signing in or out swaps the
 * page without navigating.
 */
import { AuthScreen } from '@/account'
import { type TabScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'

import { ProfilePage } from './ProfilePage'

/** The profile of the signed-in user; guests sign in here. */
export function ProfileScreen({ route }: TabScreenProps<'Profil'>) {
  const user = useAuthStore(state => state.user)
  if (user) return <ProfilePage user={user} />
  // The tab can be opened without params, which leaves both values undefined.
  const { authIntent, prefillEmail } = route.params ?? {}
  return <AuthScreen embedded authIntent={authIntent} prefillEmail={prefillEmail} />
}
