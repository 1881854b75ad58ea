// Generates the Android and iOS projects in a folder of their own and looks whether what the app needs arrived there.
import { cpSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { batchEnv, root, run } from './lib/setup.mjs'

const folder = mkdtempSync(join(tmpdir(), 'native-projects-'))
for (const name of ['package.json', 'app.config.ts', 'assets', 'babel.config.js', 'metro.config.js', 'tsconfig.json']) {
  cpSync(join(root, name), join(folder, name), { recursive: true })
}
symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction')

const generated = run('npx', ['expo', 'prebuild', '--no-install'], { cwd: folder, env: batchEnv })

const text = path => (existsSync(join(folder, path)) ? readFileSync(join(folder, path), 'utf8') : '')
const iosApp = existsSync(join(folder, 'ios'))
  ? readdirSync(join(folder, 'ios')).find(name => name.endsWith('.xcodeproj'))
  : undefined
const iosFolder = `ios/${iosApp?.replace('.xcodeproj', '')}`
const manifest = text('android/app/src/main/AndroidManifest.xml')
const infoPlist = text(`${iosFolder}/Info.plist`)

const missing = [
  ['the link scheme on Android', manifest.includes('android:scheme="brontavi"')],
  ['the location permission on Android', manifest.includes('ACCESS_FINE_LOCATION')],
  ['the calendar permission on Android', manifest.includes('WRITE_CALENDAR')],
  ['the link scheme on iOS', infoPlist.includes('<string>brontavi</string>')],
  ['the reason for asking the position on iOS', infoPlist.includes('NSLocationWhenInUseUsageDescription')],
  [
    'the Russian permission texts on iOS',
    text(`${iosFolder}/Supporting/ru.lproj/InfoPlist.strings`).includes('Brontavi'),
  ],
].filter(([, found]) => !found)

rmSync(folder, { recursive: true, force: true })
for (const [name] of missing) console.error(`Missing in the generated projects: ${name}`)
process.exit(generated.status || missing.length ? 1 : 0)
