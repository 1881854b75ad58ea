import type { ExpoConfig } from 'expo/config'

const config: ExpoConfig = {
  name: 'Brontavi',
  slug: 'brontavi',
  version: '1.0.0',
  scheme: 'brontavi',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  web: { bundler: 'metro', output: 'single' },
}

export default config
