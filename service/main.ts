import { once } from 'node:events'
import { createServer } from 'node:net'
import { promisify } from 'node:util'

import { createService } from './createService'
import { UnusableDatabaseError } from './lib/database'
import { isDiskFull } from './lib/fullDisk'
import { sampleAccounts } from './seed/people'
import { readSettings } from './settings'

const settings = readSettings(process.env)
const port = Number(process.env.PORT || 8787)
// The test API can read all users' mails, so other machines have no access while it is on.
const host = settings.hasTestApi ? 'localhost' : process.env.HOST || 'localhost'

if (!(port > 0 && port < 65_536)) {
  console.error(`PORT is a number up to 65535, and here it says "${process.env.PORT}".`)
  process.exit(1)
}

const NO_ACCESS = /^(EACCES|EPERM|EROFS|EEXIST|ENOTDIR|SQLITE_READONLY)/

async function start(): Promise<void> {
  // Checks the port first. Otherwise the database would be migrated even if the service can't start.
  const probe = createServer().listen(port, host)
  await once(probe, 'listening')
  await promisify(probe.close.bind(probe))()

  const app = createService(settings)
  // One Ctrl+C may send several signals, because npm forwards it. Later ones mustn't interrupt the shutdown.
  for (const signal of ['SIGINT', 'SIGTERM'] as const)
    process.on(signal, () => void app.close().then(() => process.exit()))
  await app.listen({ port, host })
  console.log(`The marketplace answers at http://${host}:${port}`)
  if (!settings.seed) return
  console.log(`Sample accounts, all with the password ${settings.seedPassword}:`)
  for (const { email, purpose } of sampleAccounts()) console.log(`  ${email.padEnd(26)} ${purpose}`)
}

start().catch((error: unknown) => {
  const { code = '', syscall } = error as NodeJS.ErrnoException
  if (isDiskFull(error)) console.error(`The disk is full. Make some room for ${settings.dataDir}, and start again.`)
  else if (NO_ACCESS.test(code) && syscall !== 'listen')
    console.error(
      `${settings.dataDir} isn't a folder that this service can write to: change that, or give it another one with DATA_DIR.`,
    )
  else if (code === 'EADDRINUSE')
    console.error(
      `Port ${port} is taken: stop the program that uses it, or start with another port and a folder of its own, such as PORT=${port + 1} DATA_DIR=data-${port + 1}.`,
    )
  else console.error(error instanceof UnusableDatabaseError ? error.message : error)
  process.exit(1)
})
