import { failureText } from '@/core/api'
import { t } from '@/core/i18n'
import { deleteContactThread } from '@/data/contactThreads'
import { type ContactThread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import { confirm, showDialog } from '@/ui'

import { useFloatingChatsStore } from '../dock/floatingChats'
import { useContactThreadPrefsStore } from './threadPrefs'
import { threadName } from './threadTexts'

/** Asks for confirmation. The other user keeps the chat. */
export async function deleteThread(thread: ContactThread) {
  const isSure = await confirm({
    title: t('contact.list.deleteTitle'),
    text: t('contact.list.deleteMessage', { name: threadName(thread) }),
    yes: t('contact.list.deleteConfirm'),
    no: t('contact.list.deleteCancel'),
    isDestructive: true,
  })
  if (!isSure) return
  const deleted = await deleteContactThread(thread.id)
  if (!deleted.ok) {
    const text = failureText(deleted, t('contact.list.deleteFailed'))
    return void showDialog({ title: t('contact.errors.title'), text })
  }
  useFloatingChatsStore.getState().removeThread(thread.id)
  haptic('success')
  await useContactThreadPrefsStore.getState().hideThread(thread.id)
}
