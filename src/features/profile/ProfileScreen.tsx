import { CommonActions } from '@react-navigation/native'
import { useEffect } from 'react'

import { AuthScreen } from '@/features/account'
import { type TabScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'

import { ProfilePage } from './ProfilePage'

/** The profile of the signed-in user; guests sign in here. */
export function ProfileScreen({ navigation, route }: TabScreenProps<'Profil'>) {
  const user = useAuthStore(state => state.user)
  const { authIntent, prefillEmail, wantedPage } = route.params ?? {}

  // Taken once: the same wish may come again, and whoever signs out later isn't asked to register.
  useEffect(() => {
    if (authIntent || prefillEmail) navigation.setParams({ authIntent: undefined, prefillEmail: undefined })
  }, [navigation, authIntent, prefillEmail])

  const isSignedIn = user !== null
  useEffect(() => {
    if (!isSignedIn || !wantedPage) return
    navigation.setParams({ wantedPage: undefined })
    navigation.dispatch(CommonActions.navigate(wantedPage.name, wantedPage.params))
  }, [navigation, isSignedIn, wantedPage])

  if (user) return <ProfilePage user={user} />
  return <AuthScreen embedded authIntent={authIntent} prefillEmail={prefillEmail} />
}
