import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { compressFiles } from './lib/compress.mjs'
import {
  batchEnv,
  checkNode,
  ensureChromium,
  ensurePackages,
  ensureWebBuild,
  root,
  run,
  serviceEnv,
} from './lib/setup.mjs'

checkNode()
await ensurePackages()
await ensureWebBuild()

/** Builds an app with nothing but the packages, one page and a tab bar: the baseline for the start time. */
function buildEmptyApp() {
  const folder = mkdtempSync(join(tmpdir(), 'empty-app-'))
  for (const name of ['babel.config.js', 'metro.config.js', 'scripts/bundler']) {
    cpSync(join(root, name), join(folder, name), { recursive: true })
  }
  mkdirSync(join(folder, 'src'))
  symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction')
  const { dependencies } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))
  writeFileSync(join(folder, 'package.json'), JSON.stringify({ name: 'empty', main: 'index.js', dependencies }))
  writeFileSync(
    join(folder, 'app.json'),
    '{ "expo": { "name": "Empty", "slug": "empty", "web": { "output": "single" } } }',
  )
  writeFileSync(
    join(folder, 'index.js'),
    `import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
     import { NavigationContainer } from '@react-navigation/native'
     import { registerRootComponent } from 'expo'
     import { createElement } from 'react'
     import { Text } from 'react-native'
     import 'react-native-gesture-handler'
     import 'react-native-reanimated'
     const Tabs = createBottomTabNavigator()
     const Page = () => createElement(Text, null, 'Empty')
     const App = () => createElement(NavigationContainer, null,
       createElement(Tabs.Navigator, null, createElement(Tabs.Screen, { name: 'Empty', component: Page })))
     registerRootComponent(App)`,
  )
  const built = run('npx', ['expo', 'export', '-p', 'web', '--output-dir', join(folder, 'dist')], {
    cwd: folder,
    env: batchEnv,
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (built.status !== 0) process.exit(1)
  compressFiles(join(folder, 'dist'))
  return folder
}

const runTypeScript = (file, env, ...flags) =>
  run(process.execPath, [...flags, '--import', 'tsx', file], { env: { ...process.env, ...env } })

// Runs the domain code with fakes in place of the device, and without JIT compilation, as on phones.
const rules = runTypeScript('src/testing/benchRules.ts', { TSX_TSCONFIG_PATH: 'tsconfig.bench.json' }, '--jitless')

const pieces = run('npx', ['jest', '--selectProjects', 'bench'], { stdio: ['ignore', 'inherit', 'ignore'] })

const service = runTypeScript('service/testing/bench.ts', serviceEnv)

const emptyApp = buildEmptyApp()
const browser = runTypeScript('e2e/bench/start.ts', {
  CHROMIUM_PATH: ensureChromium(),
  EMPTY_APP: join(emptyApp, 'dist'),
})
rmSync(emptyApp, { recursive: true, force: true })
process.exit(rules.status || pieces.status || service.status || browser.status || 0)
