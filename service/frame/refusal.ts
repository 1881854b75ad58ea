interface RefusalDetails {
  error_code?: string
  code?: string
  issues?: object[]
  /** For developers: which field of the request breaks which rule. */
  field?: string
  rule?: string
}

/** Thrown anywhere below a route; the caller gets its text, and what the request wrote is undone. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    text: string,
    readonly details: RefusalDetails = {},
    /** Keeps what was written before, such as a counted wrong try. */
    readonly keepsWrites = false,
  ) {
    super(text)
  }
}

const common =
  (status: number, error_code: string, usualText = '') =>
  (text = usualText) =>
    new Refusal(status, text, { error_code })

export const refuse = {
  badRequest: common(400, 'BAD_REQUEST', 'Nieprawidłowe żądanie.'),
  signedOut: common(401, 'AUTH_REQUIRED', 'Sesja wygasła — zaloguj się ponownie.'),
  forbidden: common(403, 'FORBIDDEN', 'Brak uprawnień.'),
  notVerified: common(403, 'NOT_VERIFIED'),
  locked: common(403, 'LOCKED'),
  notFound: common(404, 'NOT_FOUND', 'Nie znaleziono.'),
  conflict: common(409, 'CONFLICT'),
  tooLarge: common(413, 'TOO_LARGE', 'Plik lub treść jest za duża.'),
  wrongType: common(415, 'UNSUPPORTED_TYPE', 'Ten rodzaj pliku nie jest obsługiwany.'),
  invalid: common(422, 'VALIDATION'),
  tooMany: common(429, 'RATE_LIMITED', 'Zbyt wiele prób. Spróbuj ponownie później, najdalej za godzinę.'),
}
