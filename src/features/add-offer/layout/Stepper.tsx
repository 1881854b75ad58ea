import { useNavigation } from '@react-navigation/native'
import { type NativeStackNavigationProp } from '@react-navigation/native-stack'
import { Fragment } from 'react'
import { StyleSheet, View } from 'react-native'

import { t, useI18n } from '@/core/i18n'
import { type AddOfferParamList } from '@/core/navigation'
import { haptic } from '@/platform/haptics'
import { fillOf, showDialog, Text, type Theme, Touchable, useStyles } from '@/ui'

import { ADD_OFFER_TOTAL_STEPS, canLeaveStep, getStepBlockMessage } from '../draft/stepRules'
import { useOfferStore } from '../draft/store'
import { routeOfStep } from '../wizardStep'

const STEPS = Array.from({ length: ADD_OFFER_TOTAL_STEPS }, (_, index) => index + 1)

/** The progress of the wizard, with buttons for its steps. */
export function Stepper({ step: current }: { step: number }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const navigation = useNavigation<NativeStackNavigationProp<AddOfferParamList>>()
  const isComplete = useOfferStore(({ draft }) => canLeaveStep(current, draft))

  const press = (step: number) => {
    if (!mayGo(current, step)) return
    haptic(step > current ? 'medium' : 'light')
    navigation.navigate(routeOfStep(step))
  }
  return (
    <View style={styles.stepper}>
      <View style={styles.texts}>
        <Text variant="overline">{t('addOffer.stepper.title', { current, total: ADD_OFFER_TOTAL_STEPS })}</Text>
        <Text variant="caption" color={isComplete ? 'success' : 'warning'} numberOfLines={1} style={styles.status}>
          {t(isComplete ? 'addOffer.stepper.canProceed' : 'addOffer.stepper.completeStep')}
        </Text>
      </View>
      <View style={styles.dots}>
        {STEPS.map(step => {
          const isDone = step < current || (step === current && isComplete)
          const isFar = step > current + 1 || (step === current + 1 && !isComplete)
          const isReached = step <= current
          return (
            <Fragment key={step}>
              <Touchable
                label={t('addOffer.stepper.title', { current: step, total: ADD_OFFER_TOTAL_STEPS })}
                aria-current={step === current ? 'step' : undefined}
                hitSlop={8}
                onPress={() => press(step)}
                style={[
                  styles.dot,
                  step < current && styles.done,
                  step === current && styles.current,
                  isFar && styles.far,
                ]}
              >
                <Text variant="label" color={isReached ? 'onAccent' : 'textMuted'}>
                  {step}
                </Text>
              </Touchable>
              {step < ADD_OFFER_TOTAL_STEPS && <View style={[styles.line, isDone && styles.done]} />}
            </Fragment>
          )
        })}
      </View>
    </View>
  )
}

/** Going back is always allowed, going forward only step by step. `navigationGate` is asked last. */
function mayGo(current: number, step: number): boolean {
  const { draft, navigationGate } = useOfferStore.getState()
  if (step > current + 1) {
    void showDialog({
      title: t('addOffer.stepper.alerts.stepByStep.title'),
      text: t('addOffer.stepper.alerts.stepByStep.message'),
    })
    return false
  }
  if (step > current && !canLeaveStep(current, draft)) {
    void showDialog({
      title: t('addOffer.stepper.alerts.completeData.title'),
      text: getStepBlockMessage(current, draft),
    })
    return false
  }
  return step === current || (navigationGate?.(step) ?? true)
}

const DOT = 28

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    stepper: { gap: 12 },
    texts: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: theme.space.medium },
    status: { flexShrink: 1, fontWeight: '600' },
    dots: { flexDirection: 'row', alignItems: 'center' },
    dot: {
      width: DOT,
      height: DOT,
      borderRadius: DOT / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.colors.fill,
    },
    line: { flex: 1, height: 3, backgroundColor: theme.colors.fill },
    done: { backgroundColor: fillOf(theme, 'success') },
    current: { backgroundColor: theme.colors.accent },
    far: { opacity: 0.55 },
  })
