// Runs the release bundle without a phone and visits its pages: `start.ts android` or `start.ts ios`.
import { execFile } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { type AddressInfo } from 'node:net'
import { join } from 'node:path'
import { promisify } from 'node:util'

import { createService } from '../../service/createService'
import { startEngine } from './engine'
import { journey } from './journey'
import { makePhone } from './phone'

const build = join(__dirname, '../../dist/phones')
const platform = process.argv[2] === 'ios' ? 'ios' : 'android'

const faults: string[] = []
const addFault = (fault: unknown) => {
  const text = String((fault as Error | undefined)?.stack ?? fault)
  // Keeps the first lines: React's errors go on with the whole component stack.
  faults.push(text.split('\n').slice(0, 20).join('\n'))
}
process.on('uncaughtException', addFault)

async function visitPages(bundle: string) {
  const service = createService()
  await service.listen({ port: 0, host: 'localhost' })
  const { port } = service.server.address() as AddressInfo
  const phone = makePhone(startEngine(platform, bundle, `http://localhost:${port}`, addFault), faults)
  for (const [name, take] of journey) {
    console.log(name)
    await take(phone)
    await phone.rest()
    if (faults.length) break
  }
}

const programs: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'osx-bin/hermesc',
  linux: 'linux64-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
}

/** Compiles the bundle with Hermes, which supports less of JavaScript than Node.js. Throws if it can't. */
async function compile(bundle: string) {
  const folder = join(__dirname, '../../node_modules/hermes-compiler/hermesc')
  const program = join(folder, programs[process.platform] ?? '')
  await promisify(execFile)(program, ['-O0', '-w', '-emit-binary', '-out', `${bundle}.hbc`, bundle])
}

async function check() {
  const { fileMetadata } = JSON.parse(readFileSync(join(build, 'metadata.json'), 'utf8'))
  const bundle = join(build, fileMetadata[platform].bundle)
  await Promise.all([visitPages(bundle), compile(bundle)])
}

void check()
  .catch(error => faults.length || addFault(error))
  .then(() => {
    for (const fault of new Set(faults)) console.error(`\n${fault}`)
    process.exit(faults.length ? 1 : 0)
  })
