import { useEffect } from 'react'

import { AuthScreen } from '@/features/account'
import { type TabScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'

import { ProfilePage } from './ProfilePage'

/** The profile of the signed-in user; guests sign in here. */
export function ProfileScreen({ navigation, route }: TabScreenProps<'Profil'>) {
  const user = useAuthStore(state => state.user)
  const { authIntent, prefillEmail } = route.params ?? {}

  // Taken once: the same wish may come again, and whoever signs out later isn't asked to register.
  useEffect(() => {
    if (authIntent || prefillEmail) navigation.setParams({ authIntent: undefined, prefillEmail: undefined })
  }, [navigation, authIntent, prefillEmail])

  if (user) return <ProfilePage user={user} />
  return <AuthScreen embedded authIntent={authIntent} prefillEmail={prefillEmail} />
}
