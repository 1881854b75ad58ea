// First: it also brings a complete URL parser to phones.
import { registerRootComponent } from 'expo'

import { App } from './src/shell/App'

registerRootComponent(App)
