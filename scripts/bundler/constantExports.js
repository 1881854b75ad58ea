// Who imports something gets its value at that time (see metro.config.js), so what is exported must not change later.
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
        // Functions of Babel's own replace themselves by a faster one.
        if (kind === 'hoisted' || !constantViolations.some(change => change.getFunctionParent())) continue
        throw path.buildCodeFrameError(`Whoever imports ${name} would keep its first value.`)
      }
    },
  },
})
