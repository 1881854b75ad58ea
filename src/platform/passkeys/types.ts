/** WebAuthn options and credentials in their JSON form: binary values are base64url texts. */
export type WebAuthnJson = Record<string, unknown>

/** A ceremony that fails rejects with a `PasskeyFailure`. */
export type Passkeys = {
  /** Whether this device can keep passkeys of its own. */
  isSupported: () => Promise<boolean>
  create: (options: WebAuthnJson) => Promise<WebAuthnJson>
  get: (options: WebAuthnJson) => Promise<WebAuthnJson>
}
