import { useNavigation, useNavigationState } from '@react-navigation/native'
import { useEffect, useRef } from 'react'

import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { type TabScreenProps } from '@/core/navigation'
import { createPageCheck } from '@/core/pageCheck'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { hasAddOfferDraftProgress } from '../draft/draft'
import { ADD_OFFER_TOTAL_STEPS as LAST_STEP, canLeaveStep, getStepBlockMessage } from '../draft/stepRules'
import { useOfferStore } from '../draft/store'
import { waitForPhotos } from '../photos/pendingPhotos'
import { parseAddOfferStepFromTabNavState, routeOfStep } from '../wizardStep'

/** The second of two quick taps isn't meant for the step to which the first has led. */
const DOUBLE_TAP_MS = 400

/** On other tabs the centre button opens the wizard; in the wizard it leads to the next step. */
export function useAddButton(pressTab: () => void) {
  const navigation = useNavigation<TabScreenProps<'Dodaj'>['navigation']>()
  const isTabOpen = useNavigationState(({ routes, index }) => routes[index]?.name === 'Dodaj')
  const shownStep = useNavigationState(parseAddOfferStepFromTabNavState)
  const currentStep = useOfferStore(state => state.currentStep)
  const step = shownStep ?? currentStep
  const isStepComplete = useOfferStore(({ draft }) => step > 0 && step < LAST_STEP && canLeaveStep(step, draft))

  const openedAt = useRef(0)
  useEffect(() => {
    openedAt.current = Date.now()
  }, [isTabOpen, step])

  useEffect(() => {
    if (step !== currentStep) useOfferStore.getState().setCurrentStep(step)
  }, [step, currentStep])

  const openWizard = () => {
    haptic('light')
    const { draft, needsFreshAddOfferEntry, clearFreshAddOfferEntry, setNavigationGate } = useOfferStore.getState()
    if (!needsFreshAddOfferEntry || hasAddOfferDraftProgress(draft)) return navigation.navigate('Dodaj')
    clearFreshAddOfferEntry()
    setNavigationGate(null)
    navigation.navigate('Dodaj', { screen: 'Step1' })
  }

  const startWizard = () => {
    const isSignedIn = useAuthStore.getState().user !== null
    haptic(isSignedIn ? 'medium' : 'warning')
    if (isSignedIn) pressTab()
    else navigation.navigate('Profil')
  }

  const { run: goToNextStep } = useTask(async () => {
    const isStillHere = createPageCheck()
    const getDraft = () => useOfferStore.getState().draft
    // Photos that are still being added count as present, so that other missing fields are reported at once.
    let draft = waitForPhotos() ? { ...getDraft(), images: [''] } : getDraft()
    if (canLeaveStep(step, draft) && !canLeaveStep(step, getDraft())) {
      await waitForPhotos()
      draft = getDraft()
    }
    if (!isStillHere()) return
    if (!canLeaveStep(step, draft)) {
      if (Date.now() - openedAt.current < DOUBLE_TAP_MS) return
      haptic('error')
      void showDialog({ title: t('addOffer.button.incomplete'), text: getStepBlockMessage(step, draft) })
      return
    }
    const mayLeave = useOfferStore.getState().navigationGate?.(step + 1) ?? true
    haptic(mayLeave ? 'medium' : 'selection')
    if (mayLeave) navigation.navigate('Dodaj', { screen: routeOfStep(step + 1) })
  })

  const press = () => {
    if (!isTabOpen) openWizard()
    else if (step === 0) startWizard()
    else void goToNextStep()
  }

  return { isInWizard: isTabOpen && step > 0, isStepComplete, isHidden: isTabOpen && step === LAST_STEP, press }
}
