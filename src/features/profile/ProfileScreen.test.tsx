import { act, screen } from '@testing-library/react-native'
import { useState } from 'react'

import { type MainTabParamList, type TabScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { renderScreen, wait } from '@/testing/renderScreen'

import { ProfileScreen } from './ProfileScreen'

jest.useFakeTimers()

type Params = MainTabParamList['Profil']

const dispatch = jest.fn()

type TabsListener = (event: { data: { state: object } }) => void
const tabs = { tell: (() => {}) as TabsListener }
const addListener = (_: 'state', listener: TabsListener) => {
  tabs.tell = listener
  return () => {}
}

/** Keeps the parameters of its route, as the tab bar does. */
function Tab(opened: NonNullable<Params>) {
  const [params, setParams] = useState<Params>(opened)
  const navigation = { setParams: (changes: Params) => setParams({ ...params, ...changes }), dispatch, addListener }
  return (
    <ProfileScreen {...({ navigation, route: { key: 'Profil', params } } as unknown as TabScreenProps<'Profil'>)} />
  )
}

test('opens the registration if the route asks for it, and the sign-in after a sign-out', async () => {
  renderScreen(<Tab authIntent="register" prefillEmail="anna@x.pl" />)
  expect(screen.getByText('Stwórz swoją wizytówkę')).toBeOnTheScreen()
  expect(screen.getByLabelText('Adres e-mail')).toHaveProp('value', 'anna@x.pl')

  act(() => useAuthStore.setState({ token: 'token-1', user: normalizeUser({ id: 7, name: 'Anna Nowak' }) }))
  await wait(0)
  expect(screen.getByText('Anna Nowak')).toBeOnTheScreen()
  act(() => useAuthStore.setState({ token: null, user: null }))
  expect(screen.getByText('Witaj ponownie')).toBeOnTheScreen()
})

test("opens the guest's wanted page exactly once after the sign-in", async () => {
  const wantedPage = { name: 'OfferDetail', params: { id: 25 } }
  renderScreen(<Tab authIntent="login" wantedPage={wantedPage} />)
  expect(dispatch).not.toHaveBeenCalled()
  // A sign-in sets the user twice.
  for (const name of ['Anna', 'Anna Nowak']) act(() => useAuthStore.setState({ user: normalizeUser({ id: 7, name }) }))
  await wait(0)
  expect(dispatch.mock.calls).toEqual([[expect.objectContaining({ payload: expect.objectContaining(wantedPage) })]])
})

test("doesn't open the wanted page if the guest has opened another tab before the sign-in", async () => {
  dispatch.mockClear()
  useAuthStore.setState({ token: null, user: null })
  renderScreen(<Tab authIntent="login" wantedPage={{ name: 'OfferDetail', params: { id: 25 } }} />)
  act(() => tabs.tell({ data: { state: { index: 0, routes: [{ key: 'Radar' }, { key: 'Profil' }] } } }))
  act(() => useAuthStore.setState({ user: normalizeUser({ id: 7, name: 'Anna' }) }))
  await wait(0)
  expect(dispatch).not.toHaveBeenCalled()
})
