import { screen } from '@testing-library/react-native'

import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { ForgotPasswordLink } from './ForgotPasswordLink'

const RESET = '/api/auth/reset-password'

beforeEach(() => jest.useFakeTimers())

test('sets a new password with an emailed code, and keeps the typed values after an error', async () => {
  const replies: Replies = {}
  fakeResponses(replies)
  const tryTo = async (button: string, complaint: string) => {
    await press(button)
    expect(screen.getByText(complaint)).toBeOnTheScreen()
    await press('OK')
  }
  renderScreen(<ForgotPasswordLink email=" anna " />)
  await press('Nie pamiętasz hasła?')

  await tryTo('Wyślij kod', 'Wpisz poprawny adres e-mail.')
  expect(requestBodies(RESET)).toEqual([])
  type('Twój e-mail', 'anna@x.pl')
  replies[RESET] = { status: 502, text: '<html>' }
  await tryTo('Wyślij kod', 'Brak połączenia z serwerem. Sprawdź internet i spróbuj ponownie.')
  replies[RESET] = { status: 404, json: { message: 'Nie ma takiego konta.' } }
  await tryTo('Wyślij kod', 'Nie ma takiego konta.')
  replies[RESET] = { json: {} }
  await press('Wyślij kod')

  type('Kod (np. 123456)', '123')
  await tryTo('Zmień hasło', 'Wpisz kod z e-maila.')
  type('Kod (np. 123456)', '1234')
  type('Nowe hasło', '12345')
  await tryTo('Zmień hasło', 'Nowe hasło musi mieć min. 6 znaków.')
  type('Nowe hasło', '123456')
  replies[RESET] = { status: 400, json: { message: 'Zły kod.' } }
  await tryTo('Zmień hasło', 'Kod jest nieprawidłowy lub wygasł.')
  replies[RESET] = { status: 429, json: { message: 'Ten kod wpisano błędnie pięć razy. Poproś o nowy.' } }
  await tryTo('Zmień hasło', 'Ten kod wpisano błędnie pięć razy. Poproś o nowy.')
  replies[RESET] = { json: {} }
  await press('Zmień hasło')
  expect(requestBodies(RESET).at(-1)).toEqual({ identifier: 'anna@x.pl', otp: '1234', newPassword: '123456' })

  await press('Super')
  await wait(1000)
  expect(screen.queryByText('Ustaw nowe hasło')).toBeNull()
  await press('Nie pamiętasz hasła?')
  expect(screen.getByLabelText('Twój e-mail')).toHaveProp('value', 'anna')
})
