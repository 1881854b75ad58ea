import { ensureWebBuild } from './lib/setup.mjs'
import { checkStartFile } from './lib/bundleSize.mjs'

await ensureWebBuild()
checkStartFile()
