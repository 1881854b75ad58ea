import { execFile } from 'node:child_process'
import { devNull } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'

const programs: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'osx-bin/hermesc',
  linux: 'linux64-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
}

/** Compiles the bundle with Hermes, which supports less of JavaScript than Node.js. Throws if it can't. */
export async function compile(bundle: string) {
  const folder = join(__dirname, '../../node_modules/hermes-compiler/hermesc')
  const program = join(folder, programs[process.platform] ?? '')
  await promisify(execFile)(program, ['-O0', '-w', '-emit-binary', '-out', devNull, bundle])
}
