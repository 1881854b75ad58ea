import { fireEvent, screen } from '@testing-library/react-native'

import { API_URL } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { type Reply } from '@/platform/http/fake'
import { fakeNotifications } from '@/platform/notifications/fake'
import { fakePasskeys } from '@/platform/passkeys/fake'
import { fakePhotos } from '@/platform/photos/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { settings } from '@/settings'
import { fakeResponses, press, renderScreen, type Replies, wait } from '@/testing/renderScreen'

import { ProfilePage } from './hub/ProfilePage'

jest.useFakeTimers()

const AVATAR = '/api/mobile/v1/user/avatar'
const PASSKEYS = '/api/mobile/v1/passkeys'

function Page() {
  const user = useAuthStore(state => state.user)
  return user && <ProfilePage user={user} onManageListings={() => {}} />
}

let replies: Replies

async function open(record: object = {}) {
  const user = normalizeUser({ id: 7, name: 'Anna Nowak', email: 'anna@x.pl', ...record })
  useAuthStore.setState({ token: 'token', user })
  replies = {}
  fakeResponses(replies)
  renderScreen(<Page />)
  await wait(0)
}

test.each<[Reply, string | null, string]>([
  [{ json: { path: 'uploads/a.jpg' } }, `${API_URL}/uploads/a.jpg`, ''],
  [{ json: { ok: false, url: '/a.jpg' } }, null, 'Serwer nie potwierdził zapisania zdjęcia. Spróbuj ponownie.'],
  [{ status: 413 }, null, 'Nie udało się wgrać zdjęcia (HTTP 413).'],
  ['offline', null, 'Nie udało się zmienić zdjęcia profilowego.'],
])('the upload response %j results in the avatar %s and the error "%s"', async (reply, avatar, problem) => {
  await open()
  replies[AVATAR] = reply
  fakePhotos.picked = [{ uri: 'file:///a.heic', size: 1 }]
  await press('EDYTUJ')
  await wait(0)
  expect(useAuthStore.getState().user?.avatar).toBe(avatar)
  if (problem) expect(screen.getByText(problem)).toBeOnTheScreen()
  else expect(screen.queryByText('Błąd')).toBeNull()
})

test('the badge for missing verifications opens the pending change of the email address', async () => {
  await open({ phone: '+48601000007', phoneVerified: true, pendingEmail: 'nowa@x.pl' })
  expect(screen.getByText('Oczekuje na kod')).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: /Telefon/ })).toBeNull()
  await press('WERYFIKACJA NIEPEŁNA · brak e-mail')
  expect(screen.getByRole('tab', { name: 'Zmień adres', selected: true })).toBeOnTheScreen()
})

test('a passkey counts as removed only when the service no longer has it', async () => {
  fakePasskeys.isSupported = true
  fakeStorage.values['@passkey_7'] = 'active'
  await open()
  const passkey = () => screen.getByRole('switch', { name: 'Klucz Passkey' })
  const remove = async (hasPasskey: boolean) => {
    Object.assign(replies, { '/api/passkey/revoke': { json: { success: true } }, [PASSKEYS]: { json: { hasPasskey } } })
    fireEvent.press(passkey())
    await wait(0)
    await press('Wyłącz')
    await wait(3000)
  }
  await remove(true)
  expect(screen.getByText(/^Serwer nadal widzi aktywny klucz/)).toBeOnTheScreen()
  await press('OK')
  expect(passkey()).toBeChecked()
  await remove(false)
  expect(passkey()).not.toBeChecked()
  expect(fakeStorage.values['@passkey_7']).toBeUndefined()
})

test('a passkey counts as added if the service has it, even if the last response was lost', async () => {
  fakePasskeys.isSupported = true
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {})
  await open()
  replies['/api/passkey/register/start'] = { json: { publicKey: { rp: { id: settings.passkeyDomain } } } }
  fireEvent.press(screen.getByRole('switch', { name: 'Klucz Passkey' }))
  await wait(1000)
  replies[PASSKEYS] = { json: { passkeys: [{}] } }
  await wait(3000)
  await press('OK')
  expect(screen.getByRole('switch', { name: 'Klucz Passkey' })).toBeChecked()
})

test('asks for the notification permission if the system still allows it, else shows the settings', async () => {
  await open()
  fakeNotifications.permission = 'undetermined'
  fireEvent.press(screen.getByRole('button', { name: /^Powiadomienia push/ }))
  await wait(0)
  const toggle = async () => {
    fireEvent.press(screen.getByRole('switch', { name: 'Powiadomienia systemowe' }))
    await wait(0)
  }
  expect(screen.getByText('Nie ustawiono')).toBeOnTheScreen()
  await toggle()
  expect(screen.getByText('Włączone')).toBeOnTheScreen()
  await toggle()
  expect(screen.getByText('Zmień to w ustawieniach')).toBeOnTheScreen()
  expect(fakeNotifications.timesAsked).toBe(1)
})
