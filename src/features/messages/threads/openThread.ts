import { navigate } from '@/core/navigation'
import { type ContactThread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'

import { threadName } from './threadTexts'

export function openThread(thread: ContactThread) {
  haptic('selection')
  navigate('ContactChat', { threadId: thread.id, peerUserId: thread.peerUserId, peerName: threadName(thread) })
}
