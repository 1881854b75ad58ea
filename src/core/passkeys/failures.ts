/*
 * Turns failures of adding a passkey or signing in with one into the title and text of a dialog.
 * What the device throws first becomes a refusal with status 0, while a service's failure comes in
 * as it is. Both then pass through `causeOf`, which picks one key by code, kind, HTTP status or
 * wording, and the alert looks up its texts by that key.
 */
import { device } from '@/platform/device'
import { PasskeyFailure } from '@/platform/passkeys'
import { settings } from '@/settings'

import { type Failure, type FailureKind } from '../api'
import { type DialogOptions } from '../dialog'
import { memberKey, t } from '../i18n'

type Sign = [words: RegExp, cause: string]

/** Refusals by the device have status 0. Their code names the cause. */
export const createLocalRefusal = (code: string, text?: string) =>
  ({ ok: false, kind: 'refused', status: 0, code, text }) as const

/** Converts an error that the device has thrown during the ceremony. */
export function readDeviceRefusal(error: unknown) {
  // Anything but a `PasskeyFailure` counts as "unknown", which is reported as `noProvider`. The
  // original error survives as `text`.
  const code = error instanceof PasskeyFailure ? error.code : 'unknown'
  return createLocalRefusal(code === 'unknown' ? 'noProvider' : code, String(error))
}

const wrongDomain: Sign = [/rp[ _-]?id|relying party|(domain|origin) mismatch|niezgodność domeny/i, 'wrongDomain']

/**
 * The first match wins, so a message about both the domain and the session gives `wrongDomain`.
 */
const addingSigns: Sign[] = [
  wrongDomain,
  [/already[ _]registered|już zarejestrowany/i, 'alreadyRegistered'],
  [/brak tokena|unauthori[sz]ed|unauthenticated|sesja|token.*wygas|zaloguj.*ponownie/i, 'signedOut'],
]

const signingInSigns: Sign[] = [
  [
    /no credential|credential[ _-]?not[ _-]?found|brak (credential|klucza)|no passkey|passkey not found/i,
    'noCredential',
  ],
  wrongDomain,
]

const byKind: Partial<Record<FailureKind, string>> = {
  offline: 'offline',
  timeout: 'offline',
  signedOut: 'signedOut',
  broken: 'server',
}

/** Returns the key of the texts for a failure. Also matches the message, because older services send no error code. */
function causeOf({ kind, status, code, text }: Failure, signs: Sign[]): string {
  // The device's own code is exact, so it comes before any guess by kind or wording.
  if (status === 0 && code) return code
  const known = byKind[kind] ?? (status === 409 ? 'alreadyRegistered' : undefined)
  // A missing code or text becomes the word "undefined" here, which no pattern matches.
  const sign = signs.find(([words]) => words.test(`${code} ${text}`))
  // Kind and status outweigh the wording, and the wording outweighs the code. With none of them, a
  // bare text gives `default`, and no text gives `server`.
  return known ?? sign?.[1] ?? code ?? (text ? 'default' : 'server')
}

const domain = settings.passkeyDomain

export const unsupported = (): DialogOptions => ({
  title: t('passkey.unsupportedTitle'),
  text: device.platform === 'web' ? t('passkey.unsupportedBrowser') : t('passkey.unsupported', { domain }),
})

export function registrationAlert(failure: Failure): DialogOptions {
  const cause = causeOf(failure, addingSigns)
  // Only the text differs on iOS; the title keeps the key `default`.
  const text = cause === 'default' && device.platform === 'ios' ? 'defaultOnIPhone' : cause
  return {
    title: t(memberKey('passkey.adding.titles', cause)),
    text: t(memberKey('passkey.adding.texts', text), { domain, text: failure.text }),
  }
}

export function signInAlert(failure: Failure, email: string | null): DialogOptions {
  const cause = causeOf(failure, signingInSigns)
  // Without an email the placeholder is filled with nothing.
  const account = email ? t('passkey.account', { email }) : ''
  return {
    title: t(memberKey('passkey.signingIn.titles', cause)),
    text: t(memberKey('passkey.signingIn.texts', cause), { domain, account }),
  }
}
