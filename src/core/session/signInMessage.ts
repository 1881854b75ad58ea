/**
 * Turns the raw text of a failed sign-in into a Polish sentence for the user. The text is tested
 * against an ordered list of patterns, and the first that fits supplies the sentence. A text that
 * fits none is shown as it came, without outer blanks.
 */
export const NO_CONNECTION = 'Brak połączenia z serwerem Brontavi™. Sprawdź internet i spróbuj ponownie.'

/** What a sign-in failure is called in the user's words; the first fragment that fits counts. */
const messages: [sign: RegExp, message: string][] = [
  [/network request failed|failed to fetch|timeout|timed out|przekroczono limit czasu|abort/i, NO_CONNECTION],
  [
    /invalid credentials|wrong password|incorrect password|niepoprawne hasło|złe hasło|wrong email or password|nieprawidłowe dane|nieprawidłowy login/i,
    'Nieprawidłowy e-mail lub hasło. Sprawdź dane i spróbuj ponownie.',
  ],
  [
    /user not found|nie znaleziono użytkownika|no such user|account not found|brak konta|nie istnieje/i,
    'Nie znaleziono konta z tym adresem e-mail. Sprawdź pisownię lub załóż nowe konto.',
  ],
  [
    /email[\s_-]?not[\s_-]?verified|niezweryfikowany e?-?mail|account not activated|nie aktywowano/i,
    'Konto nie zostało jeszcze potwierdzone. Sprawdź skrzynkę i kliknij link weryfikacyjny.',
  ],
  [
    /locked|blocked|zablokowane|suspended|zawieszone/i,
    'Konto jest tymczasowo zablokowane. Skontaktuj się z pomocą Brontavi™.',
  ],
  [
    /too many (requests|attempts)|rate limit|zbyt wiele prób/i,
    'Zbyt wiele prób logowania. Odczekaj chwilę i spróbuj ponownie.',
  ],
  [
    /\b5\d\d\b|server error|internal error|błąd serwera/i,
    'Chwilowy problem po stronie serwera. Spróbuj ponownie za chwilę.',
  ],
]

export function signInMessage(failure: string): string {
  // Order matters when a text fits several patterns: "timeout, status 503" gives the connection
  // sentence, because that pattern stands before the one for server errors.
  const message = messages.find(([sign]) => sign.test(failure))?.[1] ?? failure.trim()
  // `||` rather than `??`, because a blank failure is trimmed to an empty text, which isn't null.
  return message || 'Nie udało się zalogować. Sprawdź dane i spróbuj ponownie.'
}
