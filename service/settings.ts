import { resolve } from 'node:path'

export interface Settings {
  /** Folder of the database and the uploads; ':memory:' leaves nothing behind. */
  dataDir: string
  seed: boolean
  seedPassword: string
  adminEmail: string
  adminPassword: string
  /** Folder of the app's web build, served at '/'. */
  webDir: string
  /** Origin of links in responses and mails. Empty: the host of the request. */
  publicOrigin: string
  rpId: string
  /** Origins that may use passkeys. Empty: only the service's own. */
  rpOrigins: string[]
  /** The phone app's id in both stores. */
  appId: string
  /**
   * SHA-256 fingerprints of the certificates that sign the Android app, as "AB:CD:…". Needed for passkeys and App
   * Links.
   */
  androidCertificates: string[]
  /** Apple team ID that signs the iOS app. Needed for passkeys and Universal Links. */
  appleTeamId: string
  eurPlnRate: number
  portalHosts: string[]
  importStepMs: number
  /** Lets tests read mails and move the clock, from this machine only. */
  hasTestApi: boolean
  print: (line: string) => void
}

export const defaultSettings: Settings = {
  dataDir: ':memory:',
  seed: true,
  seedPassword: 'Haslo123!',
  adminEmail: '',
  adminPassword: '',
  webDir: '',
  publicOrigin: '',
  rpId: 'localhost',
  rpOrigins: [],
  appId: 'pl.brontavi.app',
  androidCertificates: [],
  appleTeamId: '',
  eurPlnRate: 4.32,
  portalHosts: ['otodom.pl', 'olx.pl', 'nieruchomosci-online.pl', 'localhost', '127.0.0.1'],
  importStepMs: 0,
  hasTestApi: false,
  print: () => {},
}

const list = (text = '') =>
  text
    .split(',')
    .map(part => part.trim())
    .filter(Boolean)

export function readSettings(env: NodeJS.ProcessEnv): Settings {
  return {
    dataDir: resolve(env.DATA_DIR || 'data'),
    seed: env.SEED !== '0',
    seedPassword: env.SEED_PASSWORD || defaultSettings.seedPassword,
    adminEmail: env.ADMIN_EMAIL || '',
    adminPassword: env.ADMIN_PASSWORD || '',
    webDir: env.WEB_DIR ? resolve(env.WEB_DIR) : '',
    publicOrigin: (env.PUBLIC_ORIGIN || '').replace(/\/+$/, ''),
    rpId: env.RP_ID || defaultSettings.rpId,
    rpOrigins: list(env.RP_ORIGINS),
    appId: env.APP_ID || defaultSettings.appId,
    androidCertificates: list(env.ANDROID_CERTIFICATES),
    appleTeamId: env.APPLE_TEAM_ID || '',
    eurPlnRate: Number(env.EUR_PLN_RATE) || defaultSettings.eurPlnRate,
    portalHosts: env.PORTAL_HOSTS === undefined ? defaultSettings.portalHosts : list(env.PORTAL_HOSTS),
    importStepMs: Number(env.IMPORT_STEP_MS || 150),
    hasTestApi: env.TEST_API === '1',
    print: line => console.log(line),
  }
}
