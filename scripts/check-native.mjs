// Generates the Android and iOS projects in a temporary folder. Checks that they have all settings and permissions that
// the app needs, and no unwanted ones.
import { cpSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { batchEnv, root, run } from './lib/setup.mjs'

/** All permissions of the release app, because packages add their own. */
const permissions = [
  'INTERNET',
  'ACCESS_NETWORK_STATE',
  'VIBRATE',
  'MODIFY_AUDIO_SETTINGS',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'READ_CALENDAR',
  'WRITE_CALENDAR',
  // Photos before Android 13.
  'READ_EXTERNAL_STORAGE',
  'WRITE_EXTERNAL_STORAGE',
  // Reminders survive a restart of the phone.
  'POST_NOTIFICATIONS',
  'RECEIVE_BOOT_COMPLETED',
]

/**
 * The App Store rejects an app without a text for each permission that its code could ask for, even if it never does.
 */
const reasons = [
  'LocationWhenInUse',
  'PhotoLibrary',
  'FaceID',
  'Camera',
  'Motion',
  'Reminders',
  'RemindersFullAccess',
  'Calendars',
  'CalendarsFullAccess',
  'CalendarsWriteOnlyAccess',
]
/** Added for the development app only. */
const forDevelopment = 'LocalNetwork'

const folder = mkdtempSync(join(tmpdir(), 'native-projects-'))
const sources = ['package.json', 'app.config.ts', 'assets', 'babel.config.js', 'metro.config.js', 'tsconfig.json']
for (const name of [...sources, 'scripts/nativeProjects.ts']) {
  cpSync(join(root, name), join(folder, name), { recursive: true })
}
symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction')
writeFileSync(join(folder, 'firebase.json'), '{}')

const settings = {
  APP_ID: 'pl.example.app',
  EXPO_PUBLIC_SERVICE_ORIGIN: 'https://example.com',
  EXPO_PUBLIC_PUSH_PROJECT_ID: 'project',
  GOOGLE_SERVICES_FILE: './firebase.json',
}
const env = { ...batchEnv, ...settings, GOOGLE_MAPS_API_KEY: '' }
const generated = run('npx', ['expo', 'prebuild', '--no-install'], { cwd: folder, env })

const read = path => (existsSync(path) ? readFileSync(path, 'utf8') : '')
const text = path => read(join(folder, path))
const find = (pattern, where) => [...where.matchAll(pattern)].map(([, found]) => found)

const project = existsSync(join(folder, 'ios'))
  ? readdirSync(join(folder, 'ios')).find(name => name.endsWith('.xcodeproj'))
  : undefined
const iosApp = project?.replace('.xcodeproj', '')
const manifest = text('android/app/src/main/AndroidManifest.xml')
const infoPlist = text(`ios/${iosApp}/Info.plist`)
const entitlements = text(`ios/${iosApp}/${iosApp}.entitlements`)

const packages = readdirSync(join(root, 'node_modules')).flatMap(name =>
  name.startsWith('@') ? readdirSync(join(root, 'node_modules', name)).map(inner => `${name}/${inner}`) : name,
)
const packageManifests = packages.map(name =>
  read(join(root, 'node_modules', name, 'android/src/main/AndroidManifest.xml')),
)
const permission = /<uses-permission\s+android:name="android\.permission\.(\w+)"/g
const blocked = find(/<uses-permission android:name="android\.permission\.(\w+)" tools:node="remove"/g, manifest)
const asked = new Set([manifest, ...packageManifests].flatMap(each => find(permission, each)))
blocked.forEach(name => asked.delete(name))

const patches = readdirSync(join(root, 'patches'))
  .filter(name => name.endsWith('.patch'))
  .map(file => readFileSync(join(root, 'patches', file), 'utf8'))
  .map(text => ({ text, name: /^diff --git a\/node_modules\/((?:@[^/]+\/)?[^/]+)/m.exec(text)[1] }))

const systems = [
  { system: 'Android', sources: 'android', compiled: 'local-maven-repo' },
  { system: 'iOS', sources: 'ios', compiled: 'prebuilds' },
]

/** Some packages ship precompiled. Patches of their sources have no effect unless they are compiled here. */
const needsSources = ({ name, text }, { sources, compiled }) =>
  existsSync(join(root, 'node_modules', name, compiled)) && text.includes(`a/node_modules/${name}/${sources}/`)

function compiledHere({ sources }) {
  const options = { cwd: folder, env, stdio: ['ignore', 'pipe', 'inherit'], encoding: 'utf8' }
  const { stdout } = run('npx', ['expo-modules-autolinking', 'resolve', '--json', '-p', sources], options)
  return JSON.parse(stdout).configuration?.buildFromSource ?? []
}

const uncompiled = systems.flatMap(system => {
  const names = compiledHere(system)
  return patches
    .filter(patch => needsSources(patch, system))
    .map(({ name }) => [`${name} compiled from its sources on ${system.system}`, names.includes(name)])
})

const explained = find(/<key>NS(\w+)UsageDescription<\/key>/g, infoPlist).filter(name => name !== forDevelopment)
const languages = ['pl', 'en', 'ru']
const translated = language => text(`ios/${iosApp}/Supporting/${language}.lproj/InfoPlist.strings`)

const mainActivity = text('android/app/src/main/java/pl/example/app/MainActivity.kt')

const missing = [
  ...uncompiled,
  ['a scene on iOS, or iOS 27 ends the app', infoPlist.includes('UIApplicationSceneManifest')],
  ['the end of old links and notifications on Android', mainActivity.includes('intent = android.content.Intent()')],
  ['another font size without a new start on Android', manifest.includes('|fontScale')],
  ...permissions.map(name => [`the Android permission ${name}`, asked.has(name)]),
  ['the link scheme on Android', manifest.includes('android:scheme="brontavi"')],
  ['a map key on Android, or the map throws', manifest.includes('com.google.android.geo.API_KEY')],
  ["Firebase's file on Android", existsSync(join(folder, 'android/app/google-services.json'))],
  ['shared links on Android', manifest.includes('android:host="example.com" android:pathPrefix="/o/"')],
  ['shared links on iOS', entitlements.includes('applinks:example.com')],
  ['passkeys on iOS', entitlements.includes('webcredentials:example.com')],
  ['push notifications on iOS', entitlements.includes('aps-environment')],
  ['the link scheme on iOS', infoPlist.includes('<string>brontavi</string>')],
  ...reasons.flatMap(name => [
    [`the reason for asking for ${name} on iOS`, explained.includes(name)],
    ...languages.map(language => [
      `the same reason in "${language}"`,
      translated(language).includes(`NS${name}UsageDescription`),
    ]),
  ]),
].filter(([, found]) => !found)

const unwanted = [
  ...[...asked].map(name => [`the Android permission ${name}`, !permissions.includes(name)]),
  ...explained.map(name => [`a reason for asking for ${name} on iOS`, !reasons.includes(name)]),
  ['work in the background on iOS', infoPlist.includes('UIBackgroundModes')],
  ['the default text of a permission', infoPlist.includes('Allow $(PRODUCT_NAME)')],
  ['a backup of what belongs to one phone', !manifest.includes('android:allowBackup="false"')],
].filter(([, found]) => found)

rmSync(folder, { recursive: true, force: true })
for (const [name] of missing) console.error(`Missing in the generated projects: ${name}`)
for (const [name] of unwanted) console.error(`Unwanted in the generated projects: ${name}`)
process.exit(generated.status || missing.length || unwanted.length ? 1 : 0)
