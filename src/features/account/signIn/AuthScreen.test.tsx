import { fireEvent, screen } from '@testing-library/react-native'

import * as navigation from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { AuthScreen } from './AuthScreen'

const CHECK = '/api/auth/check-exists'
const REGISTER = '/api/register'
const LOGIN = '/api/mobile/v1/auth/login'
const SEND_CODE = '/api/mobile/v1/user/me/email-verify/send'

let replies: Replies

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState(useAuthStore.getInitialState())
  replies = {
    [CHECK]: { json: { exists: false } },
    [REGISTER]: { status: 201, json: {} },
    [LOGIN]: { json: { token: 'token-1', user: { id: 9, name: 'Anna Nowak', email: 'anna@x.pl' } } },
    [SEND_CODE]: { json: { success: true } },
  }
  fakeResponses(replies)
})

/** The chip shows the country of the device at first. */
async function choosePoland() {
  fireEvent.press(screen.getByRole('button', { name: /, \+\d+$/ }))
  type('Szukaj kraju lub +kod…', '+48')
  await press('Polska, +48')
}

async function fillIn() {
  await choosePoland()
  type('Imię', 'Anna')
  type('Nazwisko', 'Nowak')
  type('Numer telefonu', '500 600 700')
  type('Adres e-mail', 'Anna@x.pl')
  type('Hasło', 'secret')
}

test('signs in with the trimmed, lower-case email address, and explains a refusal', async () => {
  replies[LOGIN] = { status: 401, json: { error: 'Nieprawidłowe dane logowania.' } }
  renderScreen(<AuthScreen embedded prefillEmail=" Anna@x.pl " />)
  type('Hasło', ' secret ')
  await press('Zaloguj się')
  expect(requestBodies(LOGIN)).toEqual([{ email: 'anna@x.pl', password: ' secret ' }])
  expect(screen.getByText('Nieprawidłowy e-mail lub hasło. Sprawdź dane i spróbuj ponownie.')).toBeOnTheScreen()
  await press('OK')

  replies[LOGIN] = { status: 403, json: { error: 'Konto jest zablokowane.' } }
  await press('Zaloguj się')
  expect(screen.getByText('Konto jest tymczasowo zablokowane. Skontaktuj się z pomocą Brontavi™.')).toBeOnTheScreen()
})

test('a registration reports one problem at a time, then signs in and sends a verification code', async () => {
  renderScreen(<AuthScreen embedded authIntent="register" />)
  const join = async (complaint: string) => {
    await press('Dołącz do ekosystemu Brontavi™')
    expect(screen.getByText(complaint)).toBeOnTheScreen()
    await press('OK')
  }
  await join('Wpisz imię, nazwisko i poprawny numer telefonu.')
  await fillIn()
  fireEvent.press(screen.getByRole('tab', { name: 'Agent' }))
  type('Nazwa biura / agencji', ' D ')
  await join(
    'Jako agent musisz wpisać nazwę swojego biura / agencji. To pole pojawi się publicznie obok Twojego imienia w ofertach i radarze.',
  )
  type('Nazwa biura / agencji', ' Domy ')

  replies[CHECK] = { json: { taken: true } }
  await wait(600)
  await join('Ten adres e-mail jest już zajęty.')
  replies[CHECK] = { json: { exists: false } }
  type('Adres e-mail', 'anna@y.pl')
  await wait(600)
  await join('Ten numer telefonu jest już zajęty.')
  type('Numer telefonu', '500600701')
  await wait(600)
  await join('Aby założyć konto, zaakceptuj Regulamin.')
  expect(requestBodies(REGISTER)).toEqual([])

  fireEvent.press(screen.getByRole('checkbox'))
  await press('Dołącz do ekosystemu Brontavi™')
  expect(requestBodies(REGISTER)).toEqual([
    expect.objectContaining({ name: 'Anna Nowak', phone: '+48500600701', role: 'AGENT', companyName: 'Domy' }),
  ])
  expect(requestBodies(SEND_CODE)).toHaveLength(1)
  expect(screen.getByText(/kod weryfikacyjny na anna@y\.pl/)).toBeOnTheScreen()
  expect(useAuthStore.getState().user?.phone).toBe('+48 500 600 701')
})

test('shows why a registration failed, or the sign-in form if only the sign-in after it failed', async () => {
  replies[REGISTER] = { status: 422, json: { error: 'Hasło jest za krótkie.' } }
  renderScreen(<AuthScreen embedded authIntent="register" />)
  await fillIn()
  fireEvent.press(screen.getByRole('checkbox'))
  await press('Dołącz do ekosystemu Brontavi™')
  expect(screen.getByText('Hasło jest za krótkie.')).toBeOnTheScreen()
  await press('OK')
  replies[REGISTER] = 'offline'
  await press('Dołącz do ekosystemu Brontavi™')
  expect(screen.getByText(/^Brak połączenia z serwerem/)).toBeOnTheScreen()
  await press('OK')

  replies[REGISTER] = { status: 201, json: {} }
  replies[LOGIN] = { status: 500 }
  await press('Dołącz do ekosystemu Brontavi™')
  expect(screen.getByText('Twoje konto jest gotowe. Możesz się już zalogować.')).toBeOnTheScreen()
  await press('OK')
  expect(screen.getByText('Witaj ponownie')).toBeOnTheScreen()
  expect(screen.getByPlaceholderText('Adres e-mail')).toHaveProp('value', 'Anna@x.pl')
})

test('registers with the corrected form if the response to the first registration got lost', async () => {
  renderScreen(<AuthScreen embedded authIntent="register" />)
  await fillIn()
  fireEvent.press(screen.getByRole('checkbox'))
  replies[REGISTER] = 'timeout'
  await press('Dołącz do ekosystemu Brontavi™')
  await press('OK')
  type('Imię', 'Hanna')
  replies[REGISTER] = { status: 201, json: {} }
  await press('Dołącz do ekosystemu Brontavi™')
  expect(requestBodies(REGISTER)).toMatchObject([{ name: 'Anna Nowak' }, { name: 'Hanna Nowak' }])
  expect(screen.getByText(/kod weryfikacyjny na Anna@x\.pl/)).toBeOnTheScreen()
})

test('debounces the availability check, and skips incomplete email addresses and phone numbers', async () => {
  renderScreen(<AuthScreen embedded authIntent="register" />)
  await choosePoland()
  type('Adres e-mail', 'a@b')
  type('Numer telefonu', '500')
  await wait(600)
  expect(requestBodies(CHECK)).toEqual([])

  type('Adres e-mail', 'a@b.p')
  await wait(500)
  type('Adres e-mail', 'a@b.pl')
  type('Numer telefonu', '500600700')
  await wait(600)
  expect(requestBodies(CHECK)).toEqual([
    { field: 'email', value: 'a@b.pl', email: 'a@b.pl' },
    { field: 'phone', value: '+48500600700', phone: '+48500600700' },
  ])
})

test('signs in by passkey with the typed email address, and opens the profile only on success', async () => {
  const navigate = jest.spyOn(navigation, 'navigate').mockReturnValue()
  const loginWithPasskey = jest.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
  useAuthStore.setState({ loginWithPasskey })
  renderScreen(<AuthScreen prefillEmail="anna@x.pl" />)
  await press('Zaloguj się odciskiem / PIN')
  await wait(2000)
  expect(navigate).not.toHaveBeenCalled()
  await press('Zaloguj się odciskiem / PIN')
  await wait(1000)
  expect(loginWithPasskey).toHaveBeenLastCalledWith('anna@x.pl', expect.any(Function))
  expect(navigate).toHaveBeenCalledWith('MainTabs', { screen: 'Profil' })
})
