import { t } from '@/core/i18n'
import { navigate, openSignIn } from '@/core/navigation'
import { currentSession, type UserSession } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { isAgentCommissionAccount, validateAgentCommissionPercent } from '@/domain/money'
import { missingVerifications } from '@/domain/profiles'
import { isValidLandRegistryNumber } from '@/domain/verification'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { type OfferDraft } from '../draft/draft'
import { getStepBlockMessage, isStepValid } from '../draft/stepRules'
import { routeOfStep } from '../wizardStep'
import { ownershipOf } from './newOffer'

export const openStep = (step: number) =>
  navigate('MainTabs', { screen: 'Dodaj', params: { screen: routeOfStep(step) } })

export const stepsToComplete = (draft: OfferDraft): number[] =>
  [1, 2, 3, 4, 5].filter(step => !isStepValid(step, draft))

export type Publisher = UserSession & { agentCommissionPercent: number | null }

/** Returns the publisher. Null after a dialog that says what is missing, and if another user has signed in. */
export async function checkBeforePublishing(draft: OfferDraft): Promise<Publisher | null> {
  const [incomplete] = stepsToComplete(draft)
  if (incomplete) return askToComplete(incomplete, draft)
  const userId = currentSession()?.userId
  if (!userId) return askToSignIn()
  // Phone or email may have been verified on another device.
  await useAuthStore.getState().refreshUser()
  const session = currentSession()
  if (!session) return askToSignIn()
  // Another user has signed in, and the draft isn't theirs.
  if (session.userId !== userId) return null
  if (missingVerifications(useAuthStore.getState().user).length > 0) return askToVerify()
  if (!isValidLandRegistryNumber(ownershipOf(draft).landRegistryNumber ?? '')) {
    return refuse(
      t('addOffer.common.alerts.validation.title'),
      t('addOffer.common.alerts.validation.landRegistryFormat'),
    )
  }
  const commission = readCommission(draft)
  if (commission && !commission.ok) return refuse(t('addOffer.step6.alerts.agentCommission.title'), commission.message)
  return { ...session, agentCommissionPercent: commission?.percent ?? null }
}

/** Only agents charge a commission. */
const readCommission = ({ agentCommissionPercent }: OfferDraft) =>
  isAgentCommissionAccount(useAuthStore.getState().user) && agentCommissionPercent.trim() !== ''
    ? validateAgentCommissionPercent(agentCommissionPercent)
    : null

function refuse(title: string, text: string): null {
  void showDialog({ title, text })
  return null
}

function askToComplete(step: number, draft: OfferDraft): null {
  haptic('warning')
  void showDialog({
    title: t('addOffer.common.alerts.completeOffer.title'),
    text: getStepBlockMessage(step, draft),
    buttons: [{ text: t('addOffer.common.alerts.completeOffer.fixData'), onPress: () => openStep(step) }],
  })
  return null
}

/** After the sign-in, the summary opens again. */
function askToSignIn(): null {
  void showDialog({
    title: t('addOffer.common.alerts.authError.title'),
    text: t('addOffer.common.alerts.authError.message'),
    buttons: [
      { text: t('addOffer.common.cancel'), style: 'cancel' },
      {
        text: t('auth.login'),
        onPress: () => openSignIn({ name: 'MainTabs', params: { screen: 'Dodaj' } }),
      },
    ],
  })
  return null
}

function askToVerify(): null {
  haptic('warning')
  const names = {
    phone: t('addOffer.common.alerts.verificationRequired.missingPhone'),
    email: t('addOffer.common.alerts.verificationRequired.missingEmail'),
  }
  const missing = missingVerifications(useAuthStore.getState().user).map(name => names[name])
  void showDialog({
    title: t('addOffer.common.alerts.verificationRequired.title'),
    text: t('addOffer.common.alerts.verificationRequired.message', {
      missing: missing.join(` ${t('addOffer.common.alerts.verificationRequired.and')} `),
    }),
    buttons: [
      { text: t('addOffer.common.cancel'), style: 'cancel' },
      {
        text: t('addOffer.common.alerts.verificationRequired.goToProfile'),
        onPress: () => navigate('MainTabs', { screen: 'Profil' }),
      },
    ],
  })
  return null
}
