// Imports copy a value when they are evaluated (see `metro.config.js`), so exports must not be reassigned later.
module.exports = ({ types: t }) => ({
  visitor: {
    ExportNamedDeclaration(path) {
      const { declaration, specifiers, source } = path.node
      if (source) return
      const names = declaration
        ? Object.keys(t.isVariableDeclaration(declaration) ? t.getBindingIdentifiers(declaration) : {})
        : specifiers.map(({ local }) => local.name)
      for (const name of names) {
        const { kind, constantViolations = [] } = path.scope.getBinding(name) ?? {}
        // Babel's helper functions replace themselves by a faster version.
        if (kind === 'hoisted' || !constantViolations.some(change => change.getFunctionParent())) continue
        throw path.buildCodeFrameError(`Whoever imports ${name} would keep its first value.`)
      }
    },
  },
})
