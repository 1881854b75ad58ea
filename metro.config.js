const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

// Polish and Russian texts stay letters; as escapes they would be up to three times as long.
config.transformer.minifierConfig.output = { ...config.transformer.minifierConfig.output, ascii_only: false }

module.exports = config
