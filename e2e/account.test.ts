import { type Page } from 'playwright-core'

import { PASSWORD, tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

/** The latest code sent to this address or number. */
const codeFor = (kind: 'mail' | 'sms', to: string) => app.service.outbox.items(kind, to)[0]?.code ?? 'none'

/** Actions for the pages of the account. */
function hands(page: Page) {
  const press = (name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }))
  return {
    press,
    type: (label: string, text: string) => page.getByLabel(label, { exact: true }).fill(text),
    answer: async (dialog: string, button = 'OK') => {
      await tap(page.getByRole('alertdialog', { name: dialog }).getByRole('button', { name: button }))
    },
    openProfile: () => tap(page.getByRole('tab').last()),
  }
}

test('a new user registers, verifies email address and phone, and corrects the name', async () => {
  const page = await app.open({ withMap: false })
  await page.setViewportSize({ width: 390, height: 844 })
  const { press, type, answer, openProfile } = hands(page)
  await openProfile()
  await tap(page.getByText('Zarejestruj się'))
  await tap(page.getByRole('radio', { name: 'Angielski' }))
  await page.getByText('Create your profile').waitFor()
  await tap(page.getByRole('radio', { name: 'Polish' }))
  await type('Imię', 'Ola'.repeat(50))
  await type('Nazwisko', 'Zielinska'.repeat(20))
  await type('Numer telefonu', '500 600 700')
  await type('Hasło', 'Tajne123')
  await tap(page.getByRole('checkbox'))
  await type('Adres e-mail', 'kupujacy@example.com')
  await page.getByRole('img', { name: 'Ten adres e-mail jest już zajęty.' }).waitFor()
  await press('Dołącz do ekosystemu Brontavi™')
  await answer('Błąd')
  await type('Adres e-mail', 'ola@example.com')
  await page.getByRole('img', { name: 'Ten adres e-mail jest już zajęty.' }).waitFor({ state: 'detached' })
  await press('Dołącz do ekosystemu Brontavi™')
  await answer('Konto utworzone', 'Rozumiem')

  await press(/^E-mail/)
  await type('Kod z wiadomości', codeFor('mail', 'ola@example.com'))
  await press('Potwierdź adres e-mail')
  await answer('E-mail potwierdzony')

  await press(/^Telefon/)
  await press('Zweryfikuj SMS')
  await page.getByText('Wyślij ponownie za').waitFor()
  const code = codeFor('sms', '+48500600700')
  await page.getByLabel('Cyfra kodu 1').pressSequentially(code === '0000' ? '1111' : '0000')
  await page.getByText('Nieprawidłowy kod.').waitFor()
  await page.keyboard.type(code)
  await page.getByText('PROFIL ZWERYFIKOWANY').waitFor()

  await press('Zmień imię i nazwisko')
  await type('Imię', 'Ola')
  await type('Nazwisko', 'Zielińska')
  await press('Zapisz')
  await answer('Zapisano')
  await page.getByText('Ola Zielińska').waitFor()
})

test('only the new password signs in and deletes the account after a password reset', async () => {
  const page = await app.open({ withMap: false })
  const { press, type, answer, openProfile } = hands(page)
  await openProfile()
  await press('Nie pamiętasz hasła?')
  await type('Twój e-mail', 'osoba9@example.com')
  await press('Wyślij kod')
  await type('Nowe hasło', 'Nowe1234')
  await type('Kod (np. 123456)', codeFor('mail', 'osoba9@example.com'))
  await press('Zmień hasło')
  await answer('Gotowe!', 'Super')

  await type('Adres e-mail', 'Osoba9@example.com ')
  await type('Hasło', PASSWORD)
  await press('Zaloguj się')
  await answer('Błąd logowania')
  await type('Hasło', 'Nowe1234')
  await press('Zaloguj się')

  await press('Usuń konto')
  await tap(page.getByRole('switch', { name: 'Rozumiem skutki usuwania' }))
  await type('Potwierdź aktualnym hasłem', PASSWORD)
  await press('Usuń na stałe')
  await answer('Nie udało się usunąć konta')
  await type('Potwierdź aktualnym hasłem', 'Nowe1234')
  await press('Usuń na stałe')
  await answer('Konto usunięte')
  await page.getByText('Witaj ponownie').waitFor()
})

test('sign-in and phone verification keep their input while offline, and succeed once back online', async () => {
  app.expectErrors(/ERR_INTERNET_DISCONNECTED/)
  const page = await app.open({ withMap: false })
  const { press, type, answer, openProfile } = hands(page)
  await openProfile()
  await type('Adres e-mail', 'nowy@example.com')
  await type('Hasło', PASSWORD)
  await page.context().setOffline(true)
  await press('Zaloguj się')
  await answer('Błąd logowania')
  await page.context().setOffline(false)
  await press('Zaloguj się')

  await press(/^Telefon/)
  await page.context().setOffline(true)
  await type('Numer', '500600799')
  await page.getByText('Sprawdzam dostępność…').waitFor({ state: 'detached' })
  await press('Zweryfikuj SMS')
  await answer('Nie udało się zapisać')
  await page.context().setOffline(false)
  await press('Zweryfikuj SMS')
  await page.getByText('Wyślij ponownie za').waitFor()
  await page.context().setOffline(true)
  await page.getByLabel('Cyfra kodu 1').fill(codeFor('sms', '+48500600799'))
  await page.getByText('Brak połączenia z serwerem').waitFor()
  await page.context().setOffline(false)
  await press('Zweryfikuj')
  await page.getByText('WERYFIKACJA NIEPEŁNA · brak e-mail').waitFor()
  await page.getByText('+48 500 600 799').waitFor()
})

test('a user replaces an unverified email address, and signs in with the new one', async () => {
  const page = await app.open({ signedInAs: 'nowy@example.com', theme: 'dark', withMap: false })
  const { press, type, answer, openProfile } = hands(page)
  await openProfile()
  await press(/^E-mail/)
  await tap(page.getByRole('tab', { name: 'Zmień adres' }))
  await type('Nowy e-mail', 'agent@example.com')
  await page.getByText('Ten adres e-mail jest już zajęty.').waitFor()
  await type('Nowy e-mail', 'natalia@example.com')
  await press('Wyślij kod na nowy adres')
  await answer('Kod wysłany')
  await type('Kod z wiadomości', codeFor('mail', 'natalia@example.com'))
  await press('Potwierdź nowy e-mail')
  await answer('E-mail zmieniony')

  await press('Wyloguj się')
  await answer('Wylogowanie', 'Wyloguj')
  await openProfile()
  await type('Adres e-mail', 'natalia@example.com')
  await type('Hasło', PASSWORD)
  await press('Zaloguj się')
  await page.getByText('natalia@example.com').waitFor()
})
