// Starts the marketplace service, which also serves the web build.
import { spawn } from 'node:child_process'

import { checkNode, ensurePackages, ensureWebBuild, requirePort, root, serviceEnv, webBuild } from './lib/setup.mjs'

checkNode()
const port = await requirePort()
await ensurePackages()
await ensureWebBuild()

const service = spawn(process.execPath, ['--import', 'tsx', 'service/main.ts'], {
  cwd: root,
  stdio: 'inherit',
  env: { ...process.env, ...serviceEnv, PORT: String(port), WEB_DIR: webBuild },
})
service.on('exit', code => process.exit(code ?? 0))
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => service.kill(signal))
