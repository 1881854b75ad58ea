import { type Failure, failureText } from '@/core/api'
import { t } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { createPageCheck } from '@/core/pageCheck'
import { currentSession } from '@/core/query'
import { readId } from '@/core/read'
import { initContactThread } from '@/data/contactThreads'
import { showDialog } from '@/ui'

type Peer = { peerUserId: number | string | null | undefined; peerName?: string }

/** Opens the direct chat with a user, and shows all errors itself. Does nothing without an id or for oneself. */
export async function openContactChat({ peerUserId: id, peerName }: Peer): Promise<void> {
  const session = currentSession()
  if (!session) return tell(t('contact.errors.loginRequired'))
  const peerUserId = readId(id)
  if (!peerUserId || peerUserId === session.userId) return

  const isStillHere = createPageCheck()
  const opened = await initContactThread(peerUserId)
  if (!isStillHere()) return
  if (!opened.ok) return showOpenFailure(opened)
  const { id: threadId, peerUserName } = opened.value
  const name = peerName || peerUserName || t('contact.peerFallback', { id: peerUserId })
  navigate('ContactChat', { threadId, peerUserId, peerName: name })
}

const explain = (failure: Failure) =>
  failure.kind === 'unknownPath'
    ? t('contact.errors.serverNotReady')
    : failureText(failure, t('contact.errors.openFailed'))

export const showOpenFailure = (failure: Failure) => tell(explain(failure))

const tell = (text: string) => void showDialog({ title: t('contact.errors.title'), text })
