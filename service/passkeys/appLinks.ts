import { type Routes } from '../lib/routes'
import { type Settings } from '../settings'

/** Origins that Android apps send with a passkey: the hash of their signing certificate. */
export const androidOrigins = ({ androidCertificates }: Settings) =>
  androidCertificates.map(print => {
    const bytes = Buffer.from(print.replaceAll(':', ''), 'hex')
    return `android:apk-key-hash:${bytes.toString('base64url')}`
  })

/**
 * Files for Android App Links and iOS Universal Links. Phones also check them before the app may use the site's
 * passkeys.
 */
export const appLinkRoutes: Routes = (_route, { settings }, app) => {
  const { appId, androidCertificates, appleTeamId } = settings

  if (androidCertificates.length > 0) {
    const target = {
      namespace: 'android_app',
      package_name: appId,
      sha256_cert_fingerprints: androidCertificates,
    }
    const relation = ['delegate_permission/common.handle_all_urls', 'delegate_permission/common.get_login_creds']
    app.get('/.well-known/assetlinks.json', async () => [{ relation, target }])
  }

  if (appleTeamId) {
    const appIDs = [`${appleTeamId}.${appId}`]
    app.get('/.well-known/apple-app-site-association', async () => ({
      applinks: { details: [{ appIDs, components: [{ '/': '/o/*' }] }] },
      webcredentials: { apps: appIDs },
    }))
  }
}
