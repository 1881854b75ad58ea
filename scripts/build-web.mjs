import { checkStartFile } from './lib/bundleSize.mjs'
import { ensureWebBuild } from './lib/setup.mjs'

await ensureWebBuild()
checkStartFile()
