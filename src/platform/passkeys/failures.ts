// The same on every platform. Callers tell failures apart by `code`, not by these messages.
const messages = {
  cancelled: 'Passkey request cancelled',
  noCredential: 'No credential for this account on this device',
  notEnrolled: 'Biometrics or screen lock not enrolled',
  wrongDomain: 'Relying party does not match this app',
  noProvider: 'Credential provider not available',
  alreadyRegistered: 'Passkey already registered',
  unknown: 'Unknown error',
}

export type PasskeyFailureCode = keyof typeof messages

export class PasskeyFailure extends Error {
  name = 'PasskeyFailure'

  constructor(
    readonly code: PasskeyFailureCode,
    cause?: unknown,
  ) {
    super(messages[code], { cause })
  }
}

/** What Android, iOS and browsers call the same failure; the first match counts. */
const signs: [RegExp, PasskeyFailureCode][] = [
  [/cancel|NotAllowedError|AbortError/i, 'cancelled'],
  [/NoCredentials/, 'noCredential'],
  [/biometric|ConstraintError/i, 'notEnrolled'],
  [/SecurityError|site association|not associated with domain/i, 'wrongDomain'],
  [/InvalidStateError/, 'alreadyRegistered'],
  [/NotConfigured/, 'noProvider'],
]

export function toPasskeyFailure(error: unknown): PasskeyFailure {
  const words = error instanceof Error ? `${error.name} ${error.message}` : String(error)
  return new PasskeyFailure(signs.find(([sign]) => sign.test(words))?.[1] ?? 'unknown', error)
}
