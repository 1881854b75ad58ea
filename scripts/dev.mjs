// Runs the service and the bundler, which both reload after changes. Phones open the app by its QR code.
import { spawn } from 'node:child_process'
import { networkInterfaces } from 'node:os'

import { checkNode, ensurePackages, requirePort, root, toolEnv } from './lib/setup.mjs'

checkNode()
const port = await requirePort()
await ensurePackages()

// A phone reaches this machine by its address in the local network, never as "localhost".
const address = Object.values(networkInterfaces())
  .flat()
  .find(entry => entry?.family === 'IPv4' && !entry.internal)?.address
const serviceOrigin = process.env.EXPO_PUBLIC_SERVICE_ORIGIN ?? `http://${address ?? 'localhost'}:${port}`

const service = spawn(
  process.execPath,
  ['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'service/main.ts'],
  {
    cwd: root,
    // Leaves the keyboard to the bundler.
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, PORT: String(port), HOST: '0.0.0.0' },
  },
)
const bundler = spawn('npx', ['expo', 'start', ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
  shell: process.platform === 'win32',
  env: { ...toolEnv, EXPO_PUBLIC_SERVICE_ORIGIN: serviceOrigin },
})

function end(code) {
  service.kill()
  bundler.kill()
  process.exit(code ?? 0)
}
service.on('exit', end)
bundler.on('exit', end)
// The terminal sends Ctrl+C to both children; a second signal would abort their clean-up.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => end(0))
