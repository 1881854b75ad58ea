const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)
const isFinished = process.env.NODE_ENV === 'production'

if (isFinished) {
  require('./scripts/bundler/ownCopies')
  // What `directImports` made of a file is out of date when an index file changes.
  config.cacheVersion = require('./scripts/bundler/origins').fingerprint()
}

// A phone has no service of its own, and nobody would see why the finished app stays empty.
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = (entryPoints, options, ...rest) => {
  if (!options.dev && options.platform !== 'web' && !process.env.EXPO_PUBLIC_SERVICE_ORIGIN) {
    throw new Error('EXPO_PUBLIC_SERVICE_ORIGIN is not set: an app for phones needs the address of the service.')
  }
  return getTransformOptions(entryPoints, options, ...rest)
}

// What packages bring along for other cases than ours: an older way to follow gestures, a check for developers.
const unused = ['@egjs/hammerjs', 'react-native-reanimated/scripts/validate-worklets-version']
config.resolver.resolveRequest = (context, name, platform) =>
  isFinished && platform === 'web' && unused.includes(name)
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform)

module.exports = config
