import { useState } from 'react'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { createPageCheck } from '@/core/pageCheck'
import { currentSession, type UserSession } from '@/core/query'
import { isSameUser } from '@/core/session'
import { refetchDeal, sendDealAction } from '@/data/deals'
import { type DealAction } from '@/domain/deals'
import { showDialog } from '@/ui'

type Sending = {
  dealId: number | null
  /** Shown if the service rejects the action without a reason. */
  refusal: string
  /** Called after the service has accepted the action, before `onClose`, unless the user has left the page. */
  onDone?: () => void
  onClose: () => void
}

/**
 * Sends a dialog's step of the negotiation. After a failure the dialog stays open and says why. If the user has closed
 * it meanwhile, an alert does.
 */
export function useSendAction({ dealId, refusal, onDone, onClose }: Sending) {
  const [error, setError] = useState<string | null>(null)
  const { isBusy, run } = useTask(
    async (isOpen, action: DealAction, finish?: (sender: UserSession | null) => Promise<unknown>): Promise<void> => {
      if (dealId === null) return
      setError(null)
      const sender = currentSession()
      const isStillHere = createPageCheck()
      const answer = await sendDealAction(dealId, action)
      if (!answer.ok) {
        const text = failureText(answer, refusal)
        if (isOpen()) setError(text)
        else if (isSameUser(sender?.userId)) void showDialog({ title: t('common.error'), text })
        return
      }
      await finish?.(sender)
      void refetchDeal(dealId)
      if (isStillHere()) onDone?.()
      if (isOpen()) onClose()
    },
  )
  return { error, isSending: isBusy, send: run }
}
