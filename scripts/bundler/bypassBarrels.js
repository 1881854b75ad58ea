// Replaces `import { Button } from '@/ui'` by an import of the file that defines `Button`. Otherwise importing one
// component from an index file would load all others, and the first screen most of the app.
const { dirname, relative } = require('node:path')

const { findOrigin, isIndex, isPackageIndex, nameOf, resolve } = require('./resolveReexports')

module.exports = ({ types: t }) => {
  function importFromOrigin({ local, imported }, index, importer) {
    const { file, name } = findOrigin(index, nameOf(imported))
    if (file === index) return undefined
    const path = relative(dirname(importer), file).replaceAll('\\', '/')
    const specifier =
      name === 'default' ? t.importDefaultSpecifier(local) : t.importSpecifier(local, t.identifier(name))
    return t.importDeclaration([specifier], t.stringLiteral(path.startsWith('.') ? path : `./${path}`))
  }

  function replaceImport(path, index, importer) {
    const { specifiers, source } = path.node
    const values = specifiers.filter(({ importKind }) => importKind !== 'type')
    const direct = new Map()
    for (const specifier of values.filter(value => t.isImportSpecifier(value))) {
      const declaration = importFromOrigin(specifier, index, importer)
      if (declaration) direct.set(specifier, declaration)
    }
    if (direct.size === 0) return
    const rest = values.filter(value => !direct.has(value))
    const isNeeded = rest.length > 0 || isPackageIndex(index)
    path.replaceWithMultiple([...(isNeeded ? [t.importDeclaration(rest, source)] : []), ...direct.values()])
  }

  return {
    visitor: {
      Program(program, { filename }) {
        for (const path of program.get('body')) {
          const { source, importKind, specifiers } = path.node
          if (!source || importKind === 'type') continue
          if (isPackageIndex(filename)) {
            // Importers bypass this file, so nobody needs its re-exports.
            if (path.isExportDeclaration()) path.remove()
            continue
          }
          const index = isOwnPart(source.value, filename) ? undefined : resolve(source.value, filename)
          if (!index || !isIndex(index)) continue
          const takesAll = path.isExportDeclaration() || specifiers.some(each => t.isImportNamespaceSpecifier(each))
          if (!takesAll) replaceImport(path, index, filename)
          else if (isPackageIndex(index)) {
            throw path.buildCodeFrameError('The web build can only take single names from here, by an import.')
          }
        }
      },
    },
  }
}

/** Imports within a package stay as they are. */
const isOwnPart = (source, importer) => importer.includes('node_modules') && source.startsWith('.')
