// Set-up for the other scripts. Needs only Node.js, because the packages may not be installed yet.
import { spawn, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { createServer } from 'node:net'
import { delimiter, join } from 'node:path'

import { compressFiles } from './compress.mjs'
import { hashOf, root } from './hash.mjs'
import { isInstalled, packageSources } from './installed.mjs'
import { divideStartFile } from './splitBundle.mjs'

export { root }
export const webBuild = join(root, 'dist/web')

const commit = spawnSync('git', ['rev-parse', '--short', 'HEAD'], { cwd: root, encoding: 'utf8' })
export const toolEnv = {
  EXPO_PUBLIC_COMMIT_HASH: commit.status === 0 ? commit.stdout.trim() : undefined,
  ...process.env,
  EXPO_NO_TELEMETRY: '1',
  EXPO_OFFLINE: '1',
}
/** For tools that would otherwise wait for keys or watch files. */
export const batchEnv = { ...toolEnv, CI: '1' }

/** On Linux, each thread that compresses responses would otherwise reserve a memory pool of its own. */
export const serviceEnv = { MALLOC_ARENA_MAX: '2' }

/** Ends the script with one plain sentence that says what to do. */
export function stop(sentence) {
  console.error(`\n${sentence}\n`)
  process.exit(1)
}

export function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) {
    stop(`This needs Node.js 20.19 or newer, and here is ${process.versions.node}: please install a newer one.`)
  }
}

export function run(command, args, options = {}) {
  // The terminal sends Ctrl+C to both processes. If this one ended first, the child would go on running.
  const wait = () => {}
  process.on('SIGINT', wait)
  // Windows can start npm and npx only through its shell.
  const shell = process.platform === 'win32'
  const ended = spawnSync(command, args, { cwd: root, stdio: 'inherit', shell, ...options })
  process.off('SIGINT', wait)
  if (ended.signal === 'SIGINT') process.exit(130)
  return ended
}

/** Runs a shell command. Returns its exit code and its output. */
export function runQuietly(command, env) {
  const child = spawn(command, { cwd: root, shell: true, stdio: ['ignore', 'pipe', 'pipe'], env })
  const output = []
  child.stdout.on('data', chunk => output.push(chunk))
  child.stderr.on('data', chunk => output.push(chunk))
  return new Promise(resolve => {
    child.on('close', code => resolve({ code, output: Buffer.concat(output).toString().trimEnd() }))
  })
}

/** Counts the seconds on a terminal. Prints the output only if the command fails. */
async function runLong(title, command, env) {
  console.log(title)
  const began = Date.now()
  const showTime = () => process.stdout.write(`\r${Math.round((Date.now() - began) / 1000)} s `)
  const timer = process.stdout.isTTY && setInterval(showTime, 1000)
  const { code, output } = await runQuietly(command, env)
  clearInterval(timer)
  if (timer) process.stdout.write('\n')
  if (code !== 0) console.error(output)
  return code === 0
}

export async function ensurePackages() {
  if (isInstalled()) return
  const title = 'Installing packages, up to 440 MB to download: this takes one to five minutes…'
  const isComplete = await runLong(title, 'npm ci --no-progress --loglevel=error', process.env)
  // With npm's setting `ignore-scripts`, our own `postinstall` hasn't run yet.
  const isDone = isComplete && (isInstalled() || run('npm', ['run', 'postinstall']).status === 0)
  if (!isDone) stop('The packages could not be installed: see the messages above, then start again.')
}

const bundled = [
  ...packageSources,
  'src',
  'assets',
  'public',
  'index.ts',
  'app.config.ts',
  'metro.config.js',
  'babel.config.js',
  'scripts/bundler',
]

function settingsHash() {
  const names = Object.keys(process.env).filter(name => name.startsWith('EXPO_PUBLIC_'))
  const values = names.sort().map(name => `${name}=${process.env[name]}`)
  const file = join(root, '.env')
  return createHash('sha256')
    .update(values.join('\n') + (existsSync(file) ? readFileSync(file) : ''))
    .digest('hex')
}

export async function ensureWebBuild() {
  const stamp = join(root, 'dist/web.stamp')
  const [builtSources, builtSettings] = existsSync(stamp) ? readFileSync(stamp, 'utf8').split('\n') : []
  const [sources, settings] = [hashOf(bundled), settingsHash()]
  const isBuilt = existsSync(join(webBuild, 'index.html'))
  if (isBuilt && builtSources === sources && builtSettings === settings) return
  // An interrupted build must not pass for a complete one.
  rmSync(stamp, { force: true })
  // Metro's cache also contains the settings of the last build.
  const afresh = builtSettings === settings ? '' : ' --clear'
  const title = 'Building the app for the browser: this takes one or two minutes…'
  const isDone = await runLong(title, `npx expo export -p web --output-dir dist/web${afresh}`, batchEnv)
  if (!isDone) stop('The app could not be built: see the messages above.')
  divideStartFile(webBuild)
  compressFiles(webBuild)
  mkdirSync(join(root, 'dist'), { recursive: true })
  writeFileSync(stamp, `${sources}\n${settings}`)
}

/** Resolves to false if the port is taken. */
const isPortFree = port =>
  new Promise(resolve => {
    const probe = createServer()
    probe.once('error', () => resolve(false))
    probe.listen(port, () => probe.close(() => resolve(true)))
  })

/** Returns the port of the service. Stops the script if it is taken. */
export async function requirePort() {
  const port = Number(process.env.PORT || 8787)
  if (!(port > 0 && port < 65_536)) stop(`PORT is a number up to 65535, and here it says "${process.env.PORT}".`)
  if (!(await isPortFree(port))) {
    const settings = `PORT=${port + 1} DATA_DIR=data-${port + 1}`
    stop(
      `Port ${port} is taken: stop the program that uses it, or start with another port and a folder of its own: ${settings} npm start.`,
    )
  }
  return port
}

function findOnPath(names) {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) if (existsSync(join(folder, name))) return join(folder, name)
  }
}

export function ensureChromium() {
  const wanted = process.env.CHROMIUM_PATH
  if (wanted) return existsSync(wanted) ? wanted : stop(`CHROMIUM_PATH names ${wanted}, but there is no such file.`)
  // Required here, because the packages may not be installed when this file loads.
  const { chromium } = createRequire(import.meta.url)('playwright-core')
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe']
  const find = () => findOnPath(names) ?? [chromium.executablePath()].find(path => existsSync(path))
  const found = find()
  if (found) return found
  console.log('Installing Chromium…')
  if (process.getuid?.() === 0 && findOnPath(['apt-get'])) {
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
    run('apt-get', ['update', '-qq'], { env, stdio: 'ignore' })
    run('apt-get', ['install', '-y', '-qq', 'chromium'], { env, stdio: 'ignore' })
  }
  // Playwright's own download needs neither root nor a package manager.
  if (!find()) run('npx', ['playwright-core', 'install', '--no-shell', 'chromium'])
  return (
    find() ?? stop('The browser tests need Chromium: install it, or name one with CHROMIUM_PATH=/path/to/chromium.')
  )
}
