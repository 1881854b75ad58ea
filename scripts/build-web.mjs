import { ensureWebBuild } from './lib/setup.mjs'

ensureWebBuild()
