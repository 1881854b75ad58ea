import { type ExpoConfig } from 'expo/config'

import polish from './assets/locales/pl.json'

const { EXPO_PUBLIC_SERVICE_ORIGIN, EXPO_PUBLIC_SITE_ORIGIN, EXPO_PUBLIC_PASSKEY_DOMAIN } = process.env
const appId = process.env.APP_ID ?? 'pl.brontavi.app'
const projectId = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID

const version = process.env.EXPO_PUBLIC_APP_VERSION ?? '1.0.0'
const [major = 0, minor = 0, patch = 0] = version.split('.').map(part => parseInt(part, 10) || 0)

// The systems tie an app to https addresses only.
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
  // The system asks for permissions in the device's language; Polish stands in for all others. Apple's store wants a
  // text for all that the packages could ask for, also where this app never does.
  locales: { pl: './assets/locales/pl.json', en: './assets/locales/en.json', ru: './assets/locales/ru.json' },
  ios: {
    bundleIdentifier: appId,
    buildNumber: [major, minor, patch].join('.'),
    // Nothing but the system's own https; else the store asks about every build.
    config: { usesNonExemptEncryption: false },
    infoPlist: { ...polish.ios, CFBundleDevelopmentRegion: 'pl', CFBundleAllowMixedLocalizations: true },
    // Even an empty list needs a paid account to sign the app.
    ...(domains.length > 0 && { associatedDomains: domains }),
  },
  android: {
    package: appId,
    // The store takes a version only with a higher number than the last one had.
    versionCode: major * 1_000_000 + minor * 1000 + patch,
    // A backup also holds which permissions the user has refused, and the next phone would never ask for them.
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
    // Packages and the project's template bring these along; the app has no use for them.
    blockedPermissions: ['RECORD_AUDIO', 'CAMERA', 'SYSTEM_ALERT_WINDOW'].map(name => `android.permission.${name}`),
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/images/favicon.png' },
  plugins: [
    ['./scripts/nativeProjects', { getsPushes: Boolean(projectId) }],
    // Built with Xcode 27, iOS ends an app without scenes at its start.
    ['expo-build-properties', { ios: { enableSceneSupport: true } }],
    ['expo-splash-screen', { image: './assets/images/splash.png', imageWidth: 180, backgroundColor: '#000000' }],
    ['expo-notifications', { icon: './assets/images/notification.png', color: '#10b981' }],
    // `false` takes a text away again; those that aren't named here keep ours.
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
