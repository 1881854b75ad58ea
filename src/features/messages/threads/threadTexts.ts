import { t } from '@/core/i18n'
import { type ContactThread, formatContactLastMessagePreview } from '@/domain/messages'

import { useContactThreadPrefsStore } from './threadPrefs'

/** The user's own name for the other user, or else the one from the service. */
export const threadName = (
  { id, peerUserId, peerUserName }: ContactThread,
  { aliases } = useContactThreadPrefsStore.getState(),
): string => aliases[id] ?? (peerUserName || t('contact.peerFallback', { id: peerUserId }))

export const useThreadName = (thread: ContactThread) => useContactThreadPrefsStore(prefs => threadName(thread, prefs))

/** The newest message in one line. */
export const threadPreview = ({ lastMessage }: ContactThread): string =>
  formatContactLastMessagePreview(lastMessage) || '—'
