/*
 * Registers a passkey in the browser and then signs in with it instead of a password. A virtual
 * authenticator takes the place of the device's screen lock. It has to exist before the passkey is
 * created, and the same page is used to the end, so the key is still there after signing out.
 */
import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

/** Adds a virtual authenticator that stores passkeys and verifies its user, as a phone with a screen lock does. */
async function addAuthenticator(page: Page) {
  // Speaks the DevTools protocol, which needs a Chromium browser. WebAuthn must be enabled before
  // an authenticator can be added.
  const device = await page.context().newCDPSession(page)
  await device.send('WebAuthn.enable')
  await device.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  })
}

/** Registers a passkey for the signed-in user. */
const createPasskey = (page: Page) =>
  page.evaluate(async () => {
    const call = async (path: string, body: object) => {
      const headers = {
        Authorization: `Bearer ${localStorage.getItem('secure:mobile_token')}`,
        'Content-Type': 'application/json',
      }
      const response = await fetch(path, { method: 'POST', headers, body: JSON.stringify(body) })
      return response.json()
    }
    const { publicKey } = await call('/api/passkey/register/start', {})
    // JSON can't hold binary data, so the challenge and ids arrive as text and are decoded here.
    // `toJSON` encodes the credential again for the reply.
    const options = PublicKeyCredential.parseCreationOptionsFromJSON(publicKey)
    const credential = (await navigator.credentials.create({ publicKey: options })) as PublicKeyCredential
    return call('/api/passkey/register/finish', { credential: credential.toJSON() })
  })

test('a user with a passkey signs in without a password', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com' })
  await addAuthenticator(page)
  await tap(page.getByRole('tab', { name: 'Profil' }))
  expect(await createPasskey(page)).toMatchObject({ success: true })
  await tap(page.getByRole('button', { name: 'Wyloguj się' }))
  // Accepts both roles, as the question may be either kind of dialog.
  await tap(page.getByRole('dialog').or(page.getByRole('alertdialog')).getByRole('button', { name: 'Wyloguj' }))
  await tap(page.getByRole('tab', { name: 'Profil' }))

  await tap(page.getByRole('button', { name: /^Zaloguj się odciskiem/ }))
  await page.getByText('kupujacy@example.com').waitFor()
})
