// Index files pass on what stands elsewhere. This finds out where.
const { parseSync } = require('@babel/core')
const { createHash } = require('node:crypto')
const { existsSync, readdirSync, readFileSync, statSync } = require('node:fs')
const { dirname, join } = require('node:path')

const src = join(__dirname, '../../src')

// In the order in which the bundler looks for them.
const endings = ['', '.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '/index.web.ts', '/index.ts', '/index.js']
const findFile = path => endings.map(ending => path + ending).find(file => existsSync(file) && statSync(file).isFile())

/** The index files of packages that draw in much that we don't use. */
const packageIndexes = new Map(
  ['react-native-gesture-handler', 'react-native-reanimated'].map(name => {
    const manifest = require.resolve(`${name}/package.json`)
    return [name, findFile(join(dirname(manifest), require(manifest).module))]
  }),
)
const isPackageIndex = file => [...packageIndexes.values()].includes(file)

/** Those of packages that do nothing but pass on: nobody needs them any more. */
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

/** The file that an import leads to; undefined for packages that stay as they are. */
function resolve(source, importer) {
  if (source.startsWith('.')) return findFile(join(dirname(importer), source))
  if (source.startsWith('@/')) return findFile(join(src, source.slice(2)))
  return packageIndexes.get(source) ?? plainIndexes.get(source)
}

const nameOf = node => node.name ?? node.value
const parserPlugins = { '.ts': ['typescript'], '.tsx': ['typescript', 'jsx'], '.js': ['jsx'] }

/** Each name with where it comes from; `null` for what stands in the file itself. */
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

/** Where that which `file` exports under a name stands, and its name there. */
function findOrigin(file, name) {
  const passedOn = exportsOf(file).get(name)
  const next = passedOn && resolve(passedOn.source, file)
  return next ? findOrigin(next, passedOn.name) : { file, name }
}

/** Changes with the answers: what was compiled with others is of no use any more. */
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
