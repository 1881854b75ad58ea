import { lazyWithPreload } from '@/ui'

export { openContactChat } from './chat/openContactChat'
export { ProfileWriteMessageButton } from './chat/ProfileWriteMessageButton'
export { trackOpenChat } from './dock/floatingChats'
export { FloatingChatsDock } from './dock/FloatingChatsDock'
export { useChatsDockBelow, useFloatingChatsLayoutStore } from './dock/floatingChatsLayout'

export const ReportSheet = lazyWithPreload(async () => (await import('./safety/ReportSheet')).ReportSheet)
export const BlockUserSheet = lazyWithPreload(async () => (await import('./safety/BlockUserSheet')).BlockUserSheet)

/** For the messages tab. */
export const ContactThreadsList = lazyWithPreload(
  async () => (await import('./threads/ContactThreadsList')).ContactThreadsList,
)
