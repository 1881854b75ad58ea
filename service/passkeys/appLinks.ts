import { type Routes } from '../lib/routes'
import { type Settings } from '../settings'

/** How Android names an app that uses a passkey: by the certificate that signed it. */
export const androidOrigins = ({ androidCertificates }: Settings) =>
  androidCertificates.map(print => {
    const bytes = Buffer.from(print.replaceAll(':', ''), 'hex')
    return `android:apk-key-hash:${bytes.toString('base64url')}`
  })

/** What phones read before they open this site's links in the app and let it use the site's passkeys. */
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
