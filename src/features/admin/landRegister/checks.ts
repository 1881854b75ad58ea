import { type Result } from '@/core/api'
import { type Translate } from '@/core/i18n'
import { currentSession } from '@/core/query'
import {
  approveLegalVerification,
  legalVerificationFailureText,
  type LegalVerificationQueueItem,
  rejectLegalVerification,
} from '@/data/verification'
import { type LegalVerificationRejectionReason } from '@/domain/verification'
import { haptic } from '@/platform/haptics'
import { settings } from '@/settings'
import { showDialog } from '@/ui'

import { openWebLink } from '../shared/openWebLink'
import { submitDecision } from '../shared/submitDecision'

export const CHECKS_KEY = 'admin-land-register'

export type LandRegisterCheck = LegalVerificationQueueItem

export type Rejection = { reasonCode: LegalVerificationRejectionReason; comment: string }

export async function openLandRegister({ ekwQuickLink }: LandRegisterCheck) {
  const isOpen = await openWebLink(ekwQuickLink || settings.landRegisterUrl)
  if (!isOpen) void showDialog({ title: 'Błąd', text: 'Nie udało się otworzyć EKW.' })
}

/** Sends the decision on a request. Returns true if the service has accepted it. */
async function decide(t: Translate, send: (token: string | null) => Promise<Result>): Promise<boolean> {
  const answer = await submitDecision(CHECKS_KEY, () => send(currentSession()?.token ?? null))
  if (!answer.ok) {
    haptic('error')
    void showDialog({ title: 'Błąd', text: legalVerificationFailureText(answer, t) })
  }
  return answer.ok
}

export function approveCheck({ offerId, submittedAt }: LandRegisterCheck, t: Translate) {
  haptic('medium')
  return decide(t, token => approveLegalVerification(offerId, { internalNote: null, submittedAt }, token))
}

export async function rejectCheck(
  { offerId, submittedAt }: LandRegisterCheck,
  { reasonCode, comment }: Rejection,
  t: Translate,
) {
  const reasonText = comment.trim() || null
  if (reasonCode === 'OTHER' && !reasonText) {
    void showDialog({
      title: 'Walidacja',
      text: 'Wybrałeś „Inny powód" — dopisz krótki komentarz dla właściciela.',
    })
    return false
  }
  return decide(t, token => rejectLegalVerification(offerId, { reasonCode, reasonText, submittedAt }, token))
}
