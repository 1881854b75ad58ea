// Generates the Android and iOS projects in a folder of their own and looks whether what the app needs arrived there.
import { cpSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { batchEnv, root, run } from './lib/setup.mjs'

const folder = mkdtempSync(join(tmpdir(), 'native-projects-'))
for (const name of ['package.json', 'app.config.ts', 'assets', 'babel.config.js', 'metro.config.js', 'tsconfig.json']) {
  cpSync(join(root, name), join(folder, name), { recursive: true })
}
symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction')
writeFileSync(join(folder, 'firebase.json'), '{}')

const settings = { EXPO_PUBLIC_SERVICE_ORIGIN: 'https://example.com', GOOGLE_SERVICES_FILE: './firebase.json' }
const env = { ...batchEnv, ...settings, GOOGLE_MAPS_API_KEY: '' }
const generated = run('npx', ['expo', 'prebuild', '--no-install'], { cwd: folder, env })

const text = path => (existsSync(join(folder, path)) ? readFileSync(join(folder, path), 'utf8') : '')
const iosApp = existsSync(join(folder, 'ios'))
  ? readdirSync(join(folder, 'ios')).find(name => name.endsWith('.xcodeproj'))
  : undefined
const iosFolder = `ios/${iosApp?.replace('.xcodeproj', '')}`
const manifest = text('android/app/src/main/AndroidManifest.xml')
const infoPlist = text(`${iosFolder}/Info.plist`)

const entitlements = text(`${iosFolder}/${iosApp?.replace('.xcodeproj', '')}.entitlements`)

const missing = [
  ['the link scheme on Android', manifest.includes('android:scheme="brontavi"')],
  ['the location permission on Android', manifest.includes('ACCESS_FINE_LOCATION')],
  ['the calendar permission on Android', manifest.includes('WRITE_CALENDAR')],
  ['a map key on Android, or the map throws', manifest.includes('com.google.android.geo.API_KEY')],
  ["Firebase's file on Android", existsSync(join(folder, 'android/app/google-services.json'))],
  ['shared links on Android', manifest.includes('android:host="example.com" android:pathPrefix="/o/"')],
  ['shared links on iOS', entitlements.includes('applinks:example.com')],
  ['passkeys on iOS', entitlements.includes('webcredentials:example.com')],
  ['the link scheme on iOS', infoPlist.includes('<string>brontavi</string>')],
  // The store refuses an app whose code could ask for something that has no text.
  ...[
    'LocationWhenInUse',
    'PhotoLibrary',
    'CalendarsFullAccess',
    'RemindersFullAccess',
    'Camera',
    'Motion',
    'FaceID',
  ].map(name => [
    `the reason for asking for ${name} on iOS`,
    infoPlist.includes(`<key>NS${name}UsageDescription</key>`),
  ]),
  [
    'the Russian permission texts on iOS',
    text(`${iosFolder}/Supporting/ru.lproj/InfoPlist.strings`).includes('Brontavi'),
  ],
].filter(([, found]) => !found)

const unwanted = [
  ['sound in the background on Android', manifest.includes('FOREGROUND_SERVICE')],
  ['sound in the background on iOS', infoPlist.includes('UIBackgroundModes')],
  ['the camera on Android', /permission.CAMERA"(?! tools:node="remove")/.test(manifest)],
  ['drawing over other apps', /SYSTEM_ALERT_WINDOW"(?! tools:node="remove")/.test(manifest)],
  ['the default text of a permission', infoPlist.includes('Allow $(PRODUCT_NAME)')],
].filter(([, found]) => found)

rmSync(folder, { recursive: true, force: true })
for (const [name] of missing) console.error(`Missing in the generated projects: ${name}`)
for (const [name] of unwanted) console.error(`Unwanted in the generated projects: ${name}`)
process.exit(generated.status || missing.length || unwanted.length ? 1 : 0)
