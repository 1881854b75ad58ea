import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('../..', import.meta.url))

/** Returns one hash for files and folders of the project. */
export function hashOf(names) {
  const hash = createHash('sha256')
  for (const path of names.map(name => join(root, name))) if (existsSync(path)) hashTree(hash, path)
  return hash.digest('hex')
}

function hashTree(hash, path) {
  const info = statSync(path)
  if (!info.isDirectory()) return hash.update(path.slice(root.length)).update(readFileSync(path))
  for (const name of readdirSync(path).sort()) hashTree(hash, join(path, name))
}
