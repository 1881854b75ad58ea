// Runs the tests in a real browser. `npm run test:e2e -- account` runs only the files with "account" in their path.
import { checkNode, ensureChromium, ensurePackages, ensureWebBuild, run } from './lib/setup.mjs'

checkNode()
await ensurePackages()
await ensureWebBuild()
const flows = run('npx', ['jest', '--selectProjects', 'e2e', '--verbose=false', ...process.argv.slice(2)], {
  env: { ...process.env, CHROMIUM_PATH: ensureChromium() },
})
process.exit(flows.status ?? 1)
