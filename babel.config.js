// Jest can't load files with `import()`, so tests use an asynchronous `require` instead.
const importByRequire = { pre: file => file.set('@babel/plugin-proposal-dynamic-import', '7.0.0') }

module.exports = api => {
  const isWeb = api.caller(caller => caller?.platform === 'web')
  const isWebBuild = api.caller(caller => caller?.platform === 'web' && caller.isDev === false)
  const isTest = api.caller(caller => caller?.supportsDynamicImport === false)
  return {
    presets: [['babel-preset-expo', isWeb ? { worklets: false, reanimated: false } : {}]],
    plugins: [
      ...(isTest ? [] : ['./scripts/bundler/constantExports.js']),
      ...(isWebBuild ? ['./scripts/bundler/bypassBarrels.js'] : []),
      ...(isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
      ...(isTest ? [importByRequire] : []),
    ],
  }
}
