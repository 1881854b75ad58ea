import { TabActions, useNavigation, useRoute } from '@react-navigation/native'
import { memo, useEffect, useEffectEvent } from 'react'

import { type TabScreenProps } from '@/core/navigation'
import { lazyWithPreload } from '@/ui'

import { awaitUser, type CalibrationKind, closeCalibration, useCalibrationFlow } from './calibrationFlow'
import { RadarAuthGateModal } from './RadarAuthGateModal'

/** Duration of the gate's closing animation, which has to end before the navigation. */
const GATE_LEAVES_MS = 220

export const RadarCalibration = lazyWithPreload(async () => (await import('./RadarCalibration')).RadarCalibration)

/** The calibration of the surrounding tab, or the sign-in gate for guests. */
export const CalibrationLayers = memo(function CalibrationLayers({ kind }: { kind: CalibrationKind }) {
  const { step, session } = useCalibrationFlow(state => state[kind])
  const navigation = useNavigation<TabScreenProps<'Radar'>['navigation']>()
  useComeBack(step === 'open', session)

  const signIn = (authIntent: 'login' | 'register') => {
    awaitUser(kind)
    setTimeout(() => navigation.navigate('Profil', { authIntent }), GATE_LEAVES_MS)
  }

  return (
    <>
      <RadarAuthGateModal
        visible={step === 'gate'}
        context={kind}
        onCancel={() => closeCalibration(kind)}
        onLoginPress={() => signIn('login')}
        onRegisterPress={() => signIn('register')}
      />
      <RadarCalibration
        visible={step === 'open'}
        kind={kind}
        session={session}
        onClose={() => closeCalibration(kind)}
      />
    </>
  )
})

/** Returns to the tab of the calibration after a sign-in, which happens on another tab. */
function useComeBack(isOpen: boolean, session: number) {
  const navigation = useNavigation()
  const { name } = useRoute()
  const comeBack = useEffectEvent(() => {
    // Unlike `navigate`, `jumpTo` doesn't close a page that covers the tabs.
    if (!navigation.isFocused()) navigation.dispatch(TabActions.jumpTo(name))
  })
  useEffect(() => {
    if (isOpen) comeBack()
  }, [isOpen, session])
}
