import { ensureWebBuild } from './lib/setup.mjs'
import { checkStartFile } from './lib/startFile.mjs'

await ensureWebBuild()
checkStartFile()
