// Finds the file that defines what an index file re-exports.
const { parseSync } = require('@babel/core')
const { createHash } = require('node:crypto')
const { existsSync, readdirSync, readFileSync, statSync } = require('node:fs')
const { dirname, join } = require('node:path')

const src = join(__dirname, '../../src')

// In the order in which Metro looks for them.
const endings = ['', '.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '/index.web.ts', '/index.ts', '/index.js']
const findFile = path => endings.map(ending => path + ending).find(file => existsSync(file) && statSync(file).isFile())

/** Index files of packages that load much code that the app doesn't use. */
const packageIndexes = new Map(
  ['react-native-gesture-handler', 'react-native-reanimated'].map(name => {
    const manifest = require.resolve(`${name}/package.json`)
    return [name, findFile(join(dirname(manifest), require(manifest).module))]
  }),
)
const isPackageIndex = file => [...packageIndexes.values()].includes(file)

/** Index files of packages that contain nothing but re-exports. The bundle can do without them. */
const plainIndexes = new Map(
  [
    ...['bottom-tabs', 'core', 'elements', 'native', 'native-stack', 'routers'].map(name => [
      `@react-navigation/${name}`,
      'lib/module/index.js',
    ]),
    ['@tanstack/query-core', 'build/modern/index.js'],
    ['@tanstack/react-query', 'build/modern/index.js'],
  ].map(([name, index]) => [name, join(dirname(require.resolve(`${name}/package.json`)), index)]),
)
const allPlain = new Set(plainIndexes.values())
const isIndex = file => /\/index(\.web)?\.tsx?$/.test(file) || isPackageIndex(file) || allPlain.has(file)

/** Returns the file behind an import. Undefined for packages whose imports stay as they are. */
function resolve(source, importer) {
  if (source.startsWith('.')) return findFile(join(dirname(importer), source))
  if (source.startsWith('@/')) return findFile(join(src, source.slice(2)))
  return packageIndexes.get(source) ?? plainIndexes.get(source)
}

const nameOf = node => node.name ?? node.value
const parserPlugins = { '.ts': ['typescript'], '.tsx': ['typescript', 'jsx'], '.js': ['jsx'] }

/** Returns all exported names with their origins. Null if the file itself defines the name. */
function readExports(file) {
  const names = new Map()
  const parserOpts = { plugins: parserPlugins[/\.\w+$/.exec(file)] }
  const tree = parseSync(readFileSync(file, 'utf8'), { filename: file, babelrc: false, configFile: false, parserOpts })
  const imported = new Map()
  for (const { type, source, specifiers, declaration } of tree.program.body) {
    if (type === 'ImportDeclaration') {
      for (const each of specifiers) {
        if (each.imported) imported.set(each.local.name, { source: source.value, name: nameOf(each.imported) })
      }
    }
    if (type === 'ExportDefaultDeclaration') names.set('default', null)
    if (type === 'ExportAllDeclaration') {
      for (const name of exportsOf(resolve(source.value, file)).keys()) {
        if (name !== 'default' && !names.has(name)) names.set(name, { source: source.value, name })
      }
    }
    if (type !== 'ExportNamedDeclaration') continue
    for (const { exported, local } of specifiers) {
      const passedOn = source && local ? { source: source.value, name: nameOf(local) } : imported.get(local?.name)
      names.set(nameOf(exported), passedOn ?? null)
    }
    for (const { id } of declaration?.declarations ?? [declaration ?? {}]) if (id) names.set(id.name, null)
  }
  return names
}

const known = new Map()
function exportsOf(file) {
  if (!parserPlugins[/\.\w+$/.exec(file)]) return new Map()
  if (!known.has(file)) known.set(file, readExports(file))
  return known.get(file)
}

/** Returns the file that defines an export, and its name there. */
function findOrigin(file, name) {
  const passedOn = exportsOf(file).get(name)
  const next = passedOn && resolve(passedOn.source, file)
  return next ? findOrigin(next, passedOn.name) : { file, name }
}

/** A hash of all re-exports. When it changes, files that were compiled before are out of date. */
function fingerprint() {
  const indexes = readdirSync(src, { recursive: true })
    .map(name => join(src, name))
    .filter(isIndex)
  const answers = [...indexes, ...packageIndexes.values(), ...allPlain].flatMap(index =>
    [...exportsOf(index).keys()].map(name => [index, name, ...Object.values(findOrigin(index, name))].join()),
  )
  const rules = readFileSync(join(__dirname, 'bypassBarrels.js'))
  return createHash('sha256').update(answers.join('\n').replaceAll(src, '')).update(rules).digest('hex')
}

module.exports = { findOrigin, fingerprint, isIndex, isPackageIndex, nameOf, resolve }
