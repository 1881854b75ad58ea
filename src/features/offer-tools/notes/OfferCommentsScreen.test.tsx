import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { screen } from '@testing-library/react-native'

import { navigationRef, type RootStackParamList } from '@/core/navigation'
import { queryClient } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { OfferCommentsScreen } from './OfferCommentsScreen'

const Stack = createNativeStackNavigator<RootStackParamList>()
const NOTE = '/api/mobile/v1/offers/7/private-note'
const FIELD = 'Dodaj notatkę, ustalenia, follow-up…'

test('keeps a typed note if a refetch fails', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: 5 } as never, token: 'abc' })
  const replies: Replies = { [NOTE]: { json: { success: true, note: { userNote: 'Klucze' } } } }
  fakeResponses(replies)
  const routes = [{ name: 'MainTabs' }, { name: 'OfferComments', params: { offerId: 7, offerTitle: 'Dom' } }]
  renderScreen(
    <NavigationContainer ref={navigationRef as never} initialState={{ routes }}>
      <Stack.Navigator>
        <Stack.Screen name="MainTabs">{() => null}</Stack.Screen>
        <Stack.Screen name="OfferComments" component={OfferCommentsScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
  await wait(0)
  type(FIELD, 'Klucze u sąsiada')
  const reply = replies[NOTE]!
  delete replies[NOTE]
  void queryClient.refetchQueries()
  await wait(100)
  expect(screen.getByRole('alert')).toBeOnTheScreen()

  await press('Wstecz')
  expect(screen.getByText('Niezapisane zmiany')).toBeOnTheScreen()
  await press('Edytuj dalej')
  replies[NOTE] = reply
  await press('Zapisz komentarz')
  expect(requestBodies(NOTE)).toContainEqual({ userNote: 'Klucze u sąsiada' })
})
