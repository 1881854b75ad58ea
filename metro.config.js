const { join } = require('node:path')

const { getDefaultConfig } = require('expo/metro-config')

// An export is there as a plain value, not behind a function that every use of it would call: the first screen is there
// an eighth earlier.
process.env.EXPO_UNSTABLE_LIVE_BINDINGS = 'false'

const config = getDefaultConfig(__dirname)
const isFinished = process.env.NODE_ENV === 'production'

if (isFinished) {
  require('./scripts/bundler/noCommonChunk')
  // What `directImports` made of a file is out of date when an index file changes.
  config.cacheVersion = require('./scripts/bundler/resolveReexports').fingerprint()
}

// A phone has no service of its own, and refuses plain http; nobody would see why the finished app stays empty.
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (entryPoints, options, ...rest) => {
  if (!options.dev && options.platform !== 'web' && !process.env.EXPO_PUBLIC_SERVICE_ORIGIN?.startsWith('https:')) {
    throw new Error('An app for phones needs the https address of the service in EXPO_PUBLIC_SERVICE_ORIGIN.')
  }
  const { transform, ...others } = await getTransformOptions(entryPoints, options, ...rest)
  // Each file runs when something of it is first used: two in five can wait until after the first screen.
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

// What packages bring along for other cases than ours: an older way to follow gestures, a check for developers.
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
