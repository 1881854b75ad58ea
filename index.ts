// Must be the first import, because it also installs a complete `URL` on phones.
import { registerRootComponent } from 'expo'

import { App } from './src/shell/App'

registerRootComponent(App)
