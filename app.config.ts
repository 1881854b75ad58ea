import { type ExpoConfig } from 'expo/config'

import polish from './assets/locales/pl.json'

const appId = process.env.APP_ID ?? 'pl.brontavi.app'
const passkeyDomain = process.env.EXPO_PUBLIC_PASSKEY_DOMAIN
const projectId = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID
const mapsKey = process.env.GOOGLE_MAPS_API_KEY

const texts = polish.ios

const config: ExpoConfig = {
  name: 'Brontavi',
  slug: 'brontavi',
  version: process.env.EXPO_PUBLIC_APP_VERSION ?? '1.0.0',
  scheme: 'brontavi',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/images/icon.png',
  // The system asks for permissions in the device's language; Polish stands in for all others.
  locales: { pl: './assets/locales/pl.json', en: './assets/locales/en.json', ru: './assets/locales/ru.json' },
  ios: {
    bundleIdentifier: appId,
    infoPlist: { ...texts, CFBundleDevelopmentRegion: 'pl', CFBundleAllowMixedLocalizations: true },
    ...(passkeyDomain && { associatedDomains: [`webcredentials:${passkeyDomain}`, `applinks:${passkeyDomain}`] }),
  },
  android: {
    package: appId,
    adaptiveIcon: { foregroundImage: './assets/images/adaptive-icon.png', backgroundColor: '#04140f' },
    ...(mapsKey && { config: { googleMaps: { apiKey: mapsKey } } }),
    blockedPermissions: ['android.permission.RECORD_AUDIO', 'android.permission.CAMERA'],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/images/favicon.png' },
  plugins: [
    ['expo-splash-screen', { image: './assets/images/splash.png', imageWidth: 180, backgroundColor: '#000000' }],
    ['expo-notifications', { icon: './assets/images/notification.png', color: '#10b981' }],
    ['expo-location', { locationWhenInUsePermission: texts.NSLocationWhenInUseUsageDescription }],
    [
      'expo-image-picker',
      {
        photosPermission: texts.NSPhotoLibraryUsageDescription,
        cameraPermission: false,
        microphonePermission: false,
      },
    ],
    ['expo-calendar', { calendarPermission: texts.NSCalendarsUsageDescription, remindersPermission: false }],
    ['expo-audio', { microphonePermission: false }],
    'expo-localization',
    'expo-secure-store',
    'expo-video',
  ],
  extra: { ...(projectId && { eas: { projectId } }) },
}

export default config
