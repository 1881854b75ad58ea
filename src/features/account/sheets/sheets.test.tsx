/*
 * Tests the account sheets through the screen: each test signs a user in, renders a sheet, types
 * and presses by the visible Polish labels, and then checks dialogs, request bodies and the
 * closing callback. Server answers come from one shared table that a test changes between steps to
 * move from failure to success. Timers are faked, so pauses and slow answers pass only when a test
 * waits for them. The pure email rules are tested directly.
 */
import { act, fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeStorage } from '@/platform/storage/fake'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { DeleteAccountSheet } from './DeleteAccountSheet'
import { EditEmailSheet } from './EditEmailSheet'
import { EditNameSheet } from './EditNameSheet'
import { EditPhoneSheet } from './EditPhoneSheet'
import { checkNewEmail, pendingEmailOf } from './emailRules'

const CHECK = '/api/auth/check-exists'
const ME = '/api/mobile/v1/user/me'
const anna = { id: 7, name: 'Anna Maria Nowak', email: 'Anna@x.pl', phone: '+48500600700' }

const onClose = jest.fn()
/**
 * Tests change entries of this object after it was handed to fakeResponses, so one rendered sheet
 * can meet different answers in turn.
 */
let replies: Replies

/**
 * Writes the session straight into the store, with no login request. The changes override Anna's
 * fields before normalizing, so signIn({ id: 8 }) gives a second user with the same name.
 */
const signIn = (changes: object = {}) =>
  useAuthStore.setState({ token: 'token-1', user: normalizeUser({ ...anna, ...changes }) })

/**
 * Also dismisses the dialog, so the next expectation can't be met by an old one.
 */
async function expectDialog(text: string) {
  expect(screen.getByText(text)).toBeOnTheScreen()
  await press('OK')
}

// The callback is shared by the tests, so its calls are cleared, and the table is rebuilt so that
// no answer leaks into the next test. By default each checked address or number is free.
beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  signIn()
  replies = { [CHECK]: { json: { exists: false } } }
  fakeResponses(replies)
})

test('the name can be corrected once per device, not counting failed attempts', async () => {
  const page = renderScreen(<EditNameSheet visible onClose={onClose} />)
  await press('Zapisz')
  await expectDialog('Imię i nazwisko są takie same jak w profilu.')
  type('Nazwisko', ' ')
  await press('Zapisz')
  await expectDialog('Uzupełnij imię i nazwisko.')
  // The spaces check the trimming: the request below must carry "Lis". The table has no answer for
  // the profile yet, so this attempt ends in the connection error and must not use up the
  // correction.
  type('Nazwisko', ' Lis ')
  await press('Zapisz')
  await expectDialog('Brak połączenia z serwerem. Spróbuj ponownie.')
  expect(onClose).not.toHaveBeenCalled()

  replies[ME] = { json: { user: { ...anna, name: 'Anna Lis' } } }
  await press('Zapisz')
  await expectDialog('Imię i nazwisko zostały zaktualizowane.')
  expect(requestBodies(ME).at(-1)).toEqual({ firstName: 'Anna', lastName: 'Lis', name: 'Anna Lis' })
  expect(onClose).toHaveBeenCalledTimes(1)
  // The key ends in the user's id, here 7, so the correction is counted per user.
  expect(fakeStorage.values['@brontavi_profile_name_change_used_7']).toBe('1')
  page.unmount()

  // A fresh mount has to learn of the lock from storage. The wait lets that asynchronous read
  // finish.
  renderScreen(<EditNameSheet visible onClose={onClose} />)
  await wait(0)
  expect(screen.getByText('Dane imienne są już zatwierdzone i nie podlegają edycji w aplikacji.')).toBeOnTheScreen()
})

test('shows no result of a change after another user has signed in', async () => {
  renderScreen(<EditNameSheet visible onClose={onClose} />)
  type('Nazwisko', 'Lis')
  // The answer arrives after 1000 ms; the last argument of setTimeout is what resolve receives.
  // That leaves time to switch the user while the request is under way.
  replies[ME] = new Promise(resolve => setTimeout(resolve, 1000, { json: { user: { ...anna, name: 'Anna Lis' } } }))
  await press('Zapisz')
  act(() => signIn({ id: 8 }))
  await wait(1000)
  expect(screen.queryByRole('button', { name: 'OK' })).toBeNull()
  // The late answer for user 7 must neither open a dialog nor overwrite the name of user 8.
  expect(useAuthStore.getState().user).toMatchObject({ id: 8, lastName: 'Maria Nowak' })
})

test('saves a new phone number unless it is incomplete, taken or still being checked', async () => {
  const SAVE = 'Zweryfikuj SMS'
  renderScreen(<EditPhoneSheet visible onClose={onClose} />)
  await wait(0)
  expect(screen.getByText('To jest Twój zapisany numer — możesz od razu zweryfikować SMS.')).toBeOnTheScreen()
  // Six digits don't make a complete Polish number, so saving stops before any request.
  type('Numer', '500 600')
  await press(SAVE)
  await expectDialog('Wybierz kraj i wpisz pełny numer zgodny z formatem.')

  replies[CHECK] = { json: { exists: true } }
  type('Numer', '500600701')
  // Pressed right after typing, while the 500 ms pause before the check is still running, so the
  // status is "loading". After the wait the same press reports the number as taken.
  await press(SAVE)
  await expectDialog('Trwa sprawdzanie dostępności numeru. Spróbuj za sekundę.')
  await wait(500)
  await press(SAVE)
  await expectDialog('Wybierz inny numer lub skontaktuj się z pomocą.')

  // A failed availability check doesn't block saving a phone number. The profile request then
  // decides, here with a 409 whose message is shown as it is.
  replies[CHECK] = 'offline'
  type('Numer', '500600702')
  await wait(500)
  replies[ME] = { status: 409, json: { error: 'Ten numer ma już konto.' } }
  await press(SAVE)
  await expectDialog('Ten numer ma już konto.')
  expect(onClose).not.toHaveBeenCalled()
  replies[ME] = { json: { user: { ...anna, phone: '+48500600702' } } }
  await press(SAVE)
  expect(requestBodies(ME).at(-1)).toMatchObject({ phone: '+48500600702' })
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('verifies the current email address with a code sent to it', async () => {
  replies[`${ME}/email-verify/send`] = { json: {} }
  replies[`${ME}/email-verify/confirm`] = { status: 400, json: { error: 'Nieprawidłowy kod.' } }
  renderScreen(<EditEmailSheet visible onClose={onClose} />)
  await press('Wyślij kod na mój adres')
  await expectDialog('Wysłaliśmy 6-cyfrowy kod na Anna@x.pl. Sprawdź skrzynkę (także spam).')
  // Three characters are below the minimum of four, so this code is refused locally.
  type('Kod z wiadomości', '123')
  await press('Potwierdź adres e-mail')
  await expectDialog('Wpisz kod z wiadomości.')
  // The spaces are trimmed before sending, as the request body checked at the end shows.
  type('Kod z wiadomości', ' 123456 ')
  await press('Potwierdź adres e-mail')
  await expectDialog('Nieprawidłowy kod.')

  replies[`${ME}/email-verify/confirm`] = { json: { user: { ...anna, emailVerified: true } } }
  await press('Potwierdź adres e-mail')
  await expectDialog('Adres został zweryfikowany.')
  expect(requestBodies(`${ME}/email-verify/confirm`).at(-1)).toEqual({ code: '123456' })
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('changes the email address with a code sent to the new one, but only if that one is available', async () => {
  // The waiting address must appear in the field at once, without being typed again.
  signIn({ pendingEmail: 'nowa@x.pl' })
  replies[`${ME}/email-change/request`] = { json: {} }
  replies[`${ME}/email-change/confirm`] = { json: { user: { ...anna, email: 'nowa@x.pl', emailVerified: true } } }
  renderScreen(<EditEmailSheet visible onClose={onClose} initialVerifyMode="change" />)
  expect(screen.getByLabelText('Nowy e-mail')).toHaveProp('value', 'nowa@x.pl')

  // Unlike for the phone number, a failed check keeps the button disabled: a code is requested
  // only for an address known to be available.
  replies[CHECK] = { status: 500 }
  await wait(500)
  expect(screen.getByRole('button', { name: 'Wyślij kod na nowy adres' })).toBeDisabled()
  replies[CHECK] = { json: { exists: false } }
  type('Nowy e-mail', ' Inna@x.pl')
  await wait(500)
  await press('Wyślij kod na nowy adres')
  await expectDialog('Na nowy adres e-mail wysłano wiadomość z kodem. Wpisz kod poniżej i potwierdź.')
  type('Kod z wiadomości', '123456')
  await press('Potwierdź nowy e-mail')
  await expectDialog('Adres został zaktualizowany po pomyślnej weryfikacji.')
  expect(requestBodies(`${ME}/email-change/confirm`)).toEqual([{ newEmail: 'inna@x.pl', code: '123456' }])
})

test.each([
  ['', 'idle'],
  ['anna@x', 'invalid'],
  ['an na@x.pl', 'invalid'],
  ['anna@x.pl', 'same'],
  ['ewa@x.pl', undefined],
])('for the new email address "%s", checkNewEmail returns %s', (address, judgement) => {
  expect(checkNewEmail(address, 'Anna@x.pl')).toBe(judgement)
})

test('pendingEmailOf ignores a new email address that differs from the current one only in case', () => {
  expect(pendingEmailOf({ email: 'anna@x.pl', pendingEmail: ' ANNA@x.pl' })).toBeNull()
})

test('deletes the account only with a password and a confirmation, and ignores a second press', async () => {
  const onConfirmDelete = jest.fn(async () => ({ ok: false }))
  renderScreen(<DeleteAccountSheet visible onClose={onClose} onConfirmDelete={onConfirmDelete} userEmail="anna@x.pl" />)
  const button = () => screen.getByRole('button', { name: 'Usuń na stałe' })
  // A password alone isn't enough. Below, the switch is on but the password is blank, which isn't
  // enough either.
  type('Potwierdź aktualnym hasłem', ' secret ')
  expect(button()).toBeDisabled()
  fireEvent.press(screen.getByRole('switch'))
  type('Potwierdź aktualnym hasłem', '  ')
  expect(button()).toBeDisabled()
  type('Potwierdź aktualnym hasłem', ' secret ')
  // This press isn't awaited, so the second one comes while the first deletion is still running.
  // The single recorded call proves that it was ignored, and that the password is passed on with
  // its spaces.
  fireEvent.press(button())
  await press('Usuń na stałe')
  expect(onConfirmDelete.mock.calls).toEqual([[' secret ']])
  // The deletion reported a failure, so the password stays for another attempt.
  expect(screen.getByLabelText('Potwierdź aktualnym hasłem')).toHaveProp('value', ' secret ')
})
