import { type ExpoConfig } from 'expo/config'

import polish from './assets/locales/pl.json'

const { EXPO_PUBLIC_SERVICE_ORIGIN, EXPO_PUBLIC_SITE_ORIGIN, EXPO_PUBLIC_PASSKEY_DOMAIN } = process.env
const appId = process.env.APP_ID ?? 'pl.brontavi.app'
const projectId = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID

const version = process.env.EXPO_PUBLIC_APP_VERSION ?? '1.0.0'
const [major = 0, minor = 0, patch = 0] = version.split('.').map(part => parseInt(part, 10) || 0)

// iOS and Android verify app links for https domains only.
const hostOf = (origin = '') => (origin.startsWith('https:') ? [new URL(origin).hostname] : [])
const linkHosts = [...new Set([EXPO_PUBLIC_SERVICE_ORIGIN, EXPO_PUBLIC_SITE_ORIGIN].flatMap(hostOf))]
const passkeyDomains = EXPO_PUBLIC_PASSKEY_DOMAIN ? [EXPO_PUBLIC_PASSKEY_DOMAIN] : hostOf(EXPO_PUBLIC_SERVICE_ORIGIN)
const domains = [...passkeyDomains.map(name => `webcredentials:${name}`), ...linkHosts.map(name => `applinks:${name}`)]

const config: ExpoConfig = {
  name: 'Brontavi',
  slug: 'brontavi',
  version,
  scheme: 'brontavi',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/images/icon.png',
  // Permission dialogs use the device's language, or else Polish. The App Store requires a text for each permission
  // that a package could ask for, even if the app never does.
  locales: { pl: './assets/locales/pl.json', en: './assets/locales/en.json', ru: './assets/locales/ru.json' },
  ios: {
    bundleIdentifier: appId,
    buildNumber: [major, minor, patch].join('.'),
    // The app uses only the system's own https. Without this entry, the App Store asks about encryption for every
    // build.
    config: { usesNonExemptEncryption: false },
    infoPlist: { ...polish.ios, CFBundleDevelopmentRegion: 'pl', CFBundleAllowMixedLocalizations: true },
    // Even with an empty list, only paid developer accounts could sign the app.
    ...(domains.length > 0 && { associatedDomains: domains }),
  },
  android: {
    package: appId,
    // Google Play accepts a new version only with a higher code.
    versionCode: major * 1_000_000 + minor * 1000 + patch,
    // A backup would include the record of refused permissions, and the app would never ask for them on the next phone.
    allowBackup: false,
    adaptiveIcon: { foregroundImage: './assets/images/adaptive-icon.png', backgroundColor: '#04140f' },
    // Without any key the map throws; with a wrong one it stays empty.
    config: { googleMaps: { apiKey: process.env.GOOGLE_MAPS_API_KEY || 'missing' } },
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
    intentFilters: linkHosts.map(host => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: { scheme: 'https', host, pathPrefix: '/o/' },
    })),
    // Packages and the project template add these permissions, which the app doesn't use.
    blockedPermissions: ['RECORD_AUDIO', 'CAMERA', 'SYSTEM_ALERT_WINDOW'].map(name => `android.permission.${name}`),
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/images/favicon.png' },
  plugins: [
    ['./scripts/nativeProjects', { getsPushes: Boolean(projectId) }],
    // iOS terminates apps that were built with Xcode 27 at launch unless they support scenes.
    ['expo-build-properties', { ios: { enableSceneSupport: true } }],
    ['expo-splash-screen', { image: './assets/images/splash.png', imageWidth: 180, backgroundColor: '#000000' }],
    ['expo-notifications', { icon: './assets/images/notification.png', color: '#10b981' }],
    // `false` removes a text. Permissions that aren't named here keep the texts from above.
    ['expo-location', { locationAlwaysPermission: false, locationAlwaysAndWhenInUsePermission: false }],
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-audio', { microphonePermission: false, recordAudioAndroid: false, enableBackgroundPlayback: false }],
    'expo-calendar',
    'expo-localization',
    'expo-secure-store',
    'expo-video',
  ],
  extra: { ...(projectId && { eas: { projectId } }) },
}

export default config
