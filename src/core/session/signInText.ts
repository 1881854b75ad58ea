/*
 * Chooses the translated message for a failed sign-in. A network failure and status 429 are
 * settled first; only then are the patterns tried on the error code and text together.
 */
import { type Failure, isNetworkFailure } from '../api'
import { t, type TextKey } from '../i18n'

/** Several causes share one status, so error code and message decide. The first match counts. */
const signs: [words: RegExp, reason: TextKey][] = [
  [
    /(invalid|wrong)[ _]credentials|wrong password|incorrect password|niepoprawne hasło|złe hasło|wrong email or password|nieprawidłowe dane|nieprawidłowy login/i,
    'auth.refusals.wrongCredentials',
  ],
  [
    /user[ _]not[ _]found|nie znaleziono użytkownika|no such user|account not found|brak konta|nie istnieje/i,
    'auth.refusals.noAccount',
  ],
  [
    /email[\s_-]?not[\s_-]?verified|niezweryfikowany e?-?mail|account not activated|nie aktywowano/i,
    'auth.refusals.notConfirmed',
  ],
  [/locked|blocked|zablokowane|suspended|zawieszone/i, 'auth.refusals.blocked'],
  [/too many (requests|attempts)|rate limit|zbyt wiele prób/i, 'auth.refusals.limit'],
  [/\b5\d\d\b|server error|internal error|błąd serwera/i, 'auth.refusals.server'],
]

/** Returns the user's message for a failed sign-in. */
export function signInText({ kind, status, code, text }: Failure): string {
  if (isNetworkFailure({ kind })) return t('auth.refusals.noConnection')
  if (status === 429) return t('auth.refusals.limit')
  // Joining both lets one pattern cover either source: the code "USER_NOT_FOUND" and the text
  // "User not found" both lead to `noAccount`.
  const sign = signs.find(([words]) => words.test(`${code} ${text}`))
  // A refusal that fits no pattern is shown in its own words; the general title stands in only for
  // a null or undefined text.
  return sign ? t(sign[1]) : (text ?? t('auth.loginErrorTitle'))
}
