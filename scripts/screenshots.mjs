import { checkNode, ensureChromium, ensurePackages, ensureWebBuild, run } from './lib/setup.mjs'

checkNode()
await ensurePackages()
await ensureWebBuild()
const CHROMIUM_PATH = ensureChromium()
const result = run(process.execPath, ['--import', 'tsx', 'e2e/screenshots.ts', ...process.argv.slice(2)], {
  env: { ...process.env, CHROMIUM_PATH },
})
process.exit(result.status ?? 1)
