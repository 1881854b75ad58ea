import { type Language, type Wording, say } from './i18n/say'

interface Issue {
  message: Wording
}

interface ErrorDetails {
  error_code?: string
  code?: string
  issues?: Issue[]
  /** For developers: the invalid field and the rule that it breaks. */
  field?: string
  rule?: string
}

/** Thrown by route handlers. The response has its text in the caller's language, and the transaction is rolled back. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    readonly text: Wording,
    readonly details: ErrorDetails = {},
    /** Commits earlier writes of the request, such as the count of wrong attempts. */
    readonly keepsWrites = false,
  ) {
    super(text)
  }

  textIn(language: Language): string {
    return say(this.text, language)
  }
}

const errorWith = (status: number, error_code: string) => (text: Wording) => new HttpError(status, text, { error_code })

const common =
  (status: number, error_code: string, usualText: Wording) =>
  (text = usualText) =>
    errorWith(status, error_code)(text)

export const httpErrors = {
  badRequest: common(400, 'BAD_REQUEST', 'Nieprawidłowe żądanie.'),
  signedOut: common(401, 'AUTH_REQUIRED', 'Sesja wygasła — zaloguj się ponownie.'),
  forbidden: common(403, 'FORBIDDEN', 'Brak uprawnień.'),
  notVerified: errorWith(403, 'NOT_VERIFIED'),
  locked: errorWith(403, 'LOCKED'),
  notFound: common(404, 'NOT_FOUND', 'Nie znaleziono.'),
  conflict: errorWith(409, 'CONFLICT'),
  tooLarge: common(413, 'TOO_LARGE', 'Plik lub treść jest za duża.'),
  wrongType: common(415, 'UNSUPPORTED_TYPE', 'Ten rodzaj pliku nie jest obsługiwany.'),
  invalid: errorWith(422, 'VALIDATION'),
  tooMany: common(429, 'RATE_LIMITED', 'Zbyt wiele prób. Spróbuj ponownie później, najdalej za godzinę.'),
}
