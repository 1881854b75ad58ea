// Runs all checks, as many in parallel as the cores allow. `npm test -- lint types` runs only some of them.
import { availableParallelism } from 'node:os'

import { batchEnv, checkNode, ensureChromium, ensurePackages, runQuietly, stop } from './lib/setup.mjs'

checkNode()
await ensurePackages()

const cores = availableParallelism()
const jestWorkers = `--maxWorkers=${Math.max(2, Math.floor(cores / 2))}`

const bundlePhones = 'npx expo export -p android -p ios --no-bytecode --no-minify --output-dir dist/phones'

/** `load` is the number of cores that a step keeps busy, `after` the step whose result it needs. */
const steps = [
  { name: 'web bundle', command: 'node scripts/build-web.mjs', load: 3, isTold: true },
  { name: 'phone bundles', command: bundlePhones, load: 4, env: { EXPO_PUBLIC_SERVICE_ORIGIN: 'https://example.com' } },
  { name: 'phone pages on Android', command: 'npx tsx e2e/phone/start.ts android', load: 1, after: 'phone bundles' },
  { name: 'phone pages on iOS', command: 'npx tsx e2e/phone/start.ts ios', load: 1, after: 'phone bundles' },
  { name: 'unit tests', command: `npx jest --selectProjects app ${jestWorkers}`, load: 4 },
  { name: 'service tests', command: `npx jest --selectProjects service ${jestWorkers}`, load: 3 },
  { name: 'simulation', command: 'npx jest --selectProjects simulation --maxWorkers=2', load: 2 },
  {
    name: 'browser flows',
    command: 'npx jest --selectProjects e2e --maxWorkers=3',
    load: 5,
    after: 'web bundle',
    browser: true,
  },
  { name: 'lint', command: 'npx eslint .', load: 1 },
  { name: 'types for phones', command: 'npx tsc', load: 1 },
  { name: 'types for the web', command: 'npx tsc -p tsconfig.web.json', load: 1 },
  { name: 'types for the service', command: 'npx tsc -p tsconfig.node.json', load: 1 },
  { name: 'import rules', command: 'npx depcruise src service', load: 1 },
  { name: 'unused code', command: 'npx knip', load: 1 },
  { name: 'format', command: 'npx prettier --check .', load: 1 },
  { name: 'native projects', command: 'node scripts/check-native.mjs', load: 1 },
]

const wanted = process.argv.slice(2)
const unknown = wanted.filter(word => !steps.some(({ name }) => name.includes(word)))
if (unknown.length)
  stop(`None of these is meant by "${unknown.join(' ')}":\n${steps.map(({ name }) => `  ${name}`).join('\n')}`)
const chosen = wanted.length ? steps.filter(step => wanted.some(word => step.name.includes(word))) : steps
const chromium = chosen.some(step => step.browser) ? ensureChromium() : undefined

const results = new Map()

async function runStep(step) {
  if (results.get(step.after) === false) {
    console.log(`✗ ${step.name} (not tried, because this failed: ${step.after})`)
    return false
  }
  const began = Date.now()
  const env = { ...batchEnv, ...(chromium && { CHROMIUM_PATH: chromium }), ...step.env }
  const { code, output } = await runQuietly(step.command, env)
  const seconds = Math.round((Date.now() - began) / 1000)
  console.log(`${code === 0 ? '✓' : '✗'} ${step.name} (${seconds} s)`)
  if (code !== 0 || step.isTold) console.log(output)
  return code === 0
}

const waiting = [...chosen]
let busy = 0

await new Promise(finished => {
  const startWhatFits = () => {
    for (const step of [...waiting]) {
      const needed = chosen.find(other => other.name === step.after)
      if (needed && !results.has(needed.name)) continue
      if (busy > 0 && busy + step.load > cores) continue
      waiting.splice(waiting.indexOf(step), 1)
      busy += step.load
      void runStep(step).then(passed => {
        busy -= step.load
        results.set(step.name, passed)
        if (results.size === chosen.length) finished()
        else startWhatFits()
      })
    }
  }
  startWhatFits()
})

const failed = [...results].filter(([, passed]) => !passed).map(([name]) => name)
if (failed.length) console.log(`\nFailed: ${failed.join(', ')}`)
console.log(`\n${results.size - failed.length} passed, ${failed.length} failed`)
process.exit(failed.length ? 1 : 0)
