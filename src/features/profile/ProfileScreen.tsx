import { CommonActions } from '@react-navigation/native'
import { useEffect, useState } from 'react'

import { type TabScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { AuthScreen } from '@/features/account'
import { MyOffersModal } from '@/features/offer-tools'

import { ProfilePage } from './hub/ProfilePage'

/** The profile of the signed-in user; guests sign in here. */
export function ProfileScreen({ navigation, route }: TabScreenProps<'Profil'>) {
  const user = useAuthStore(state => state.user)
  const { authIntent, prefillEmail, wantedPage, openManageListings } = route.params ?? {}
  /** Id of the user whose listings are open, so that they don't stay open for another user. */
  const [managerOf, setManagerOf] = useState<number | null>(null)

  // Cleared after use: the same parameters may come again, and a later sign-out must not open the registration.
  useEffect(() => {
    if (authIntent || prefillEmail) navigation.setParams({ authIntent: undefined, prefillEmail: undefined })
  }, [navigation, authIntent, prefillEmail])

  const isSignedIn = user !== null
  useEffect(() => {
    if (!isSignedIn || !wantedPage) return
    navigation.setParams({ wantedPage: undefined })
    const { tab, name, params } = wantedPage
    // Selects the tab first, so that the back button returns to where the user came from.
    if (tab) navigation.navigate(tab)
    navigation.dispatch(CommonActions.navigate(name, params))
  }, [navigation, isSignedIn, wantedPage])

  // A user who opens another tab instead of signing in no longer wants that page.
  useEffect(() => {
    if (!wantedPage) return
    return navigation.addListener('state', ({ data: { state } }) => {
      if (state.routes[state.index]?.key !== route.key) navigation.setParams({ wantedPage: undefined })
    })
  }, [navigation, route.key, wantedPage])

  const userId = user?.id
  useEffect(() => {
    if (!userId || !openManageListings) return
    navigation.setParams({ openManageListings: undefined })
    setManagerOf(userId)
  }, [navigation, userId, openManageListings])

  if (!user) return <AuthScreen embedded authIntent={authIntent} prefillEmail={prefillEmail} />
  return (
    <>
      <ProfilePage user={user} onManageListings={() => setManagerOf(user.id)} />
      <MyOffersModal visible={managerOf === user.id} onClose={() => setManagerOf(null)} />
    </>
  )
}
