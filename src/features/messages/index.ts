export { type FloatingChatsAnchor, useFloatingChatsLayoutStore } from './floatingChatsLayout'
