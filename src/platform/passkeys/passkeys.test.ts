/*
 * Covers the browser passkeys with a fake `navigator.credentials`, and the mapping of error texts
 * to failure codes. The first test follows one creation both ways: base64url options reach the
 * browser as bytes, and the buffers it answers with come back as base64url.
 */
import { toPasskeyFailure } from './failures'
import { passkeys } from './index.web'

/**
 * Takes one byte per character, so the text may only hold characters up to \xff.
 */
const bytes = (text: string) => Uint8Array.from(text, character => character.charCodeAt(0))

const credentials = { create: jest.fn(), get: jest.fn() }

Object.assign(globalThis, { navigator: { credentials } })

test('converts base64url to bytes for the browser, and back for the service', async () => {
  credentials.create.mockResolvedValue({
    id: 'key-1',
    type: 'public-key',
    authenticatorAttachment: 'platform',
    getClientExtensionResults: () => ({}),
    // These bytes need both characters in which base64url differs, and padding.
    response: { clientDataJSON: bytes('{}').buffer, attestationObject: bytes('\xfb\xff\xfe\x01').buffer },
  })
  // `-__-AQ` stands for `+//+AQ==` in plain base64, which is the four bytes fb ff fe 01.
  const credential = await passkeys.create({
    challenge: '-__-AQ',
    user: { id: 'dXNlcg', name: 'Anna' },
    excludeCredentials: [{ id: 'a2V5', type: 'public-key' }],
  })
  expect(credentials.create).toHaveBeenCalledWith({
    publicKey: {
      challenge: bytes('\xfb\xff\xfe\x01'),
      user: { id: bytes('user'), name: 'Anna' },
      excludeCredentials: [{ id: bytes('key'), type: 'public-key' }],
    },
  })
  // The fake credential has no `rawId`; it is filled from `id`. The two bytes of `{}` encode to
  // `e30=`, and the padding is dropped.
  expect(credential).toMatchObject({
    id: 'key-1',
    rawId: 'key-1',
    response: { clientDataJSON: 'e30', attestationObject: '-__-AQ' },
  })
})

test.each([
  ['UserCancelled', 'cancelled'],
  ['User cancelled the passkey interaction', 'cancelled'],
  ['NotAllowedError: The operation either timed out or was not allowed.', 'cancelled'],
  ['NoCredentials', 'noCredential'],
  ['Biometrics must be enabled', 'notEnrolled'],
  ['DomError: SecurityError - The incoming request cannot be validated', 'wrongDomain'],
  ['Your Apple app site association is not properly configured.', 'wrongDomain'],
  ['NotConfigured', 'noProvider'],
  ['DomError: InvalidStateError - one of the excluded credentials exists', 'alreadyRegistered'],
  ['An unknown exception occured', 'unknown'],
])('the error "%s" has the code %s', (words, code) => {
  // The name "Error" is put before these words when they are matched, so a sign has to be found
  // anywhere in the text.
  expect(toPasskeyFailure(new Error(words)).code).toBe(code)
})

test("reports the browser's NotAllowedError as a cancelled request", async () => {
  // "Timed out" matches no sign, so only the error's name can lead to `cancelled` here.
  credentials.get.mockRejectedValue(Object.assign(new Error('Timed out'), { name: 'NotAllowedError' }))
  await expect(passkeys.get({ challenge: 'AQ' })).rejects.toThrow('Passkey request cancelled')
})
