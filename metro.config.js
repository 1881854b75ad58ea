const { join } = require('node:path')

const { getDefaultConfig } = require('expo/metro-config')

// Makes exports plain values. Live bindings would call a getter at each use and delay the first screen by an eighth.
process.env.EXPO_UNSTABLE_LIVE_BINDINGS = 'false'

const config = getDefaultConfig(__dirname)
const isFinished = process.env.NODE_ENV === 'production'

if (isFinished) {
  require('./scripts/bundler/noCommonChunk')
  // Compiled files depend on the re-exports of index files, so a change of these must clear the cache.
  config.cacheVersion = require('./scripts/bundler/resolveReexports').fingerprint()
}

// Phones refuse plain http and have no service of their own. The release app would stay empty without an error.
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (entryPoints, options, ...rest) => {
  if (!options.dev && options.platform !== 'web' && !process.env.EXPO_PUBLIC_SERVICE_ORIGIN?.startsWith('https:')) {
    throw new Error('An app for phones needs the https address of the service in EXPO_PUBLIC_SERVICE_ORIGIN.')
  }
  const { transform, ...others } = await getTransformOptions(entryPoints, options, ...rest)
  // Runs each file when it is first used. Two in five can wait until after the first screen.
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

// Code that the web build never uses: an older way to handle gestures, and a check for developers.
const unused = /\/web_hammer\/|^react-native-reanimated\/scripts\/validate-worklets-version$/
const ownGlyphs = join(__dirname, 'src/ui/createLucideIcon.web.tsx')
config.resolver.resolveRequest = (context, name, platform) => {
  if (platform === 'web') {
    if (isFinished && unused.test(name)) return { type: 'empty' }
    if (name === '../createLucideIcon.mjs') return { type: 'sourceFile', filePath: ownGlyphs }
  }
  return context.resolveRequest(context, name, platform)
}

module.exports = config
