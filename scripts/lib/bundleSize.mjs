import { readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'

import { stop, webBuild } from './setup.mjs'

/** In kB, for the scripts that every visitor loads before the first screen. */
const LIMIT = { plain: 2100, compressed: 570 }

/** Prints the size of the start file. Stops the script if it is over the limit. */
export function checkStartFile() {
  const page = readFileSync(join(webBuild, 'index.html'), 'utf8')
  const files = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path]) => join(webBuild, path))
  const sizeOf = ending => Math.round(files.reduce((sum, file) => sum + statSync(file + ending).size, 0) / 1000)
  const [plain, compressed] = [sizeOf(''), sizeOf('.gz')]
  console.log(`Start file: ${plain} kB, ${compressed} kB compressed`)
  if (plain <= LIMIT.plain && compressed <= LIMIT.compressed) return
  stop(
    `That is over the limit of ${LIMIT.plain} kB, ${LIMIT.compressed} kB compressed: ` +
      'look for an import that draws a page or a large package into the first screen, and load it with `lazyWithPreload`.',
  )
}
