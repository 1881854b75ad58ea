import { type TestService, startService } from '../testing/startService'
import { createAuthenticator } from '../testing/virtualAuthenticator'

const certificate = 'FA:C6:17:45:DC:09:03:78:6F:B9:ED:E6:2A:96:2B:39:9F:73:48:F0:BB:6F:89:9B:83:32:66:75:91:03:3B:9C'

let service: TestService
beforeAll(async () => void (service = await startService({ androidCertificates: [certificate], appleTeamId: 'TEAM1' })))
afterAll(() => service.close())

test('serves the files that link the site to the Android and iOS apps', async () => {
  expect((await service.call('GET /.well-known/assetlinks.json')).body).toMatchObject([
    { target: { package_name: 'pl.brontavi.app', sha256_cert_fingerprints: [certificate] } },
  ])
  expect((await service.call('GET /.well-known/apple-app-site-association')).body).toMatchObject({
    applinks: { details: [{ appIDs: ['TEAM1.pl.brontavi.app'], components: [{ '/': '/o/*' }] }] },
    webcredentials: { apps: ['TEAM1.pl.brontavi.app'] },
  })
})

test.each([
  ['accepts a passkey created by the Android app', '-sYXRdwJA3hvue3mKpYrOZ9zSPC7b4mbgzJmdZEDO5w', 200],
  [
    'refuses a passkey created by an Android app with another certificate',
    'AsYXRdwJA3hvue3mKpYrOZ9zSPC7b4mbgzJmdZEDO5w',
    400,
  ],
])('%s', async (_, hash, status) => {
  const token = await service.signIn('kupujacy@example.com')
  const { publicKey } = (await service.call('POST /api/passkey/register/start', {}, token)).body
  const device = createAuthenticator(`android:apk-key-hash:${hash}`)
  const credential = device.create({ challenge: publicKey.challenge, rpId: publicKey.rp.id })
  const answer = await service.call('POST /api/passkey/register/finish', { credential }, token)
  expect(answer.status).toBe(status)
})
