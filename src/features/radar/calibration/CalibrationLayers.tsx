import { TabActions, useNavigation, useRoute } from '@react-navigation/native'
import { memo, useEffect, useEffectEvent } from 'react'

import { type TabScreenProps } from '@/core/navigation'
import { lazyWithPreload } from '@/ui'

import { awaitUser, type CalibrationKind, closeCalibration, useCalibrationFlow } from './calibrationFlow'
import { RadarAuthGateModal } from './RadarAuthGateModal'

/** The gate has to be gone first. */
const GATE_LEAVES_MS = 220

export const RadarCalibration = lazyWithPreload(async () => (await import('./RadarCalibration')).RadarCalibration)

/** The calibration of the tab around it, and before it the gate for guests. */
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

/** The calibration opens by itself after a sign-in, which has led to another tab. */
function useComeBack(isOpen: boolean, session: number) {
  const navigation = useNavigation()
  const { name } = useRoute()
  const comeBack = useEffectEvent(() => {
    // Unlike `navigate`, it leaves a page that lies over the tabs where it is.
    if (!navigation.isFocused()) navigation.dispatch(TabActions.jumpTo(name))
  })
  useEffect(() => {
    if (isOpen) comeBack()
  }, [isOpen, session])
}
