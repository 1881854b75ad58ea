// Records which lockfile and patches the packages were installed from, so that scripts don't install them again. Runs
// as part of `postinstall`.
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

import { hashOf, root } from './hash.mjs'

const patches = readdirSync(`${root}/patches`)
  .filter(name => name.endsWith('.patch'))
  .sort()
export const packageSources = ['package-lock.json', ...patches.map(name => `patches/${name}`)]

const stamp = fileURLToPath(new URL('../../node_modules/.installed-from', import.meta.url))

export const isInstalled = () => existsSync(stamp) && readFileSync(stamp, 'utf8') === hashOf(packageSources)

if (process.argv[1] === fileURLToPath(import.meta.url)) writeFileSync(stamp, hashOf(packageSources))
