/*
 * Translates between the JSON form of WebAuthn and the objects that browsers use. Options go in
 * with their challenge and ids decoded to bytes, while their other fields pass unchanged. A
 * finished credential comes out as plain JSON, its buffers encoded as base64url without padding.
 */
import { type WebAuthnJson } from './types'

/** Browsers want the binary values of WebAuthn as bytes; the service sends and reads them as base64url texts. */
function toBytes(base64url: unknown): Uint8Array<ArrayBuffer> {
  // `atob` knows only the plain alphabet, so `-` and `_` are swapped back first. It accepts
  // missing padding: `AQ` gives the single byte 1.
  const binary = atob(String(base64url).replace(/-/g, '+').replace(/_/g, '/'))
  return Uint8Array.from(binary, character => character.charCodeAt(0))
}

function toBase64url(buffer: ArrayBuffer): string {
  // `btoa` takes a text in which each character stands for one byte, from 0 to 255.
  const binary = Array.from(new Uint8Array(buffer), byte => String.fromCharCode(byte)).join('')
  return btoa(binary).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '')
}

/**
 * A missing list stays undefined, so the browser sees the option as not given.
 */
const withBytes = (descriptors: unknown) =>
  Array.isArray(descriptors)
    ? descriptors.map((descriptor: WebAuthnJson) => ({ ...descriptor, id: toBytes(descriptor.id) }))
    : undefined

export const toCreationOptions = (json: WebAuthnJson) =>
  ({
    ...json,
    challenge: toBytes(json.challenge),
    user: { ...(json.user as WebAuthnJson), id: toBytes((json.user as WebAuthnJson).id) },
    excludeCredentials: withBytes(json.excludeCredentials),
  }) as unknown as PublicKeyCredentialCreationOptions

export const toRequestOptions = (json: WebAuthnJson) =>
  ({
    ...json,
    challenge: toBytes(json.challenge),
    allowCredentials: withBytes(json.allowCredentials),
  }) as unknown as PublicKeyCredentialRequestOptions

/**
 * Fields are copied by name because a browser keeps them as getters on the prototype, which
 * spreading or `JSON.stringify` can miss.
 */
export function toCredentialJson(credential: PublicKeyCredential): WebAuthnJson {
  const { id, type, authenticatorAttachment, response } = credential
  return {
    id,
    rawId: id,
    type,
    authenticatorAttachment,
    clientExtensionResults: credential.getClientExtensionResults(),
    response: { clientDataJSON: toBase64url(response.clientDataJSON), ...toResponseJson(response) },
  }
}

function toResponseJson(response: AuthenticatorResponse): WebAuthnJson {
  // Only the answer to a creation has an `attestationObject`; a sign-in brings a signature
  // instead.
  if ('attestationObject' in response) {
    // Taken off its object, `getTransports` loses its `this`, hence the `call` below. Where it
    // doesn't exist, the list is empty.
    const { attestationObject, getTransports } = response as AuthenticatorAttestationResponse
    return {
      attestationObject: toBase64url(attestationObject),
      transports: getTransports?.call(response) ?? [],
    }
  }
  const { authenticatorData, signature, userHandle } = response as AuthenticatorAssertionResponse
  return {
    authenticatorData: toBase64url(authenticatorData),
    signature: toBase64url(signature),
    userHandle: userHandle ? toBase64url(userHandle) : undefined,
  }
}
