import BellOff from 'lucide-react-native/icons/bell-off'
import { useEffect, useState } from 'react'
import { StyleSheet, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { appState } from '@/platform/appState'
import { haptic } from '@/platform/haptics'
import { links } from '@/platform/links'
import { type NotificationPermission, notifications } from '@/platform/notifications'
import { enterAnimation, Pill } from '@/ui'

/** Shows whether notifications are allowed. "Active" fades out; "asleep" stays, and leads to the settings. */
export function RadarStatus() {
  const { t } = useI18n()
  /** `looks` counts the checks: as a React key, it replays the animation. */
  const [{ permission, looks }, setAnswer] = useState<{ permission?: NotificationPermission; looks: number }>({
    looks: 0,
  })

  useEffect(() => {
    let isShown = true
    const look = () =>
      notifications.readPermission().then(
        answer => {
          if (isShown) setAnswer(before => ({ permission: answer, looks: before.looks + 1 }))
        },
        () => {},
      )
    void look()
    // The user may come back from the settings.
    const stop = appState.onChange(status => {
      if (status === 'active') void look()
    })
    return () => {
      isShown = false
      stop()
    }
  }, [])

  if (permission === undefined) return null
  const isGranted = permission === 'granted'
  const allow = async () => {
    haptic('heavy')
    // iOS lists notifications in its settings only after the app has asked once.
    const answer = await notifications.requestPermission().catch(() => permission)
    if (permission === 'denied' && answer === 'denied') return void links.openAppSettings()
    setAnswer(before => ({ permission: answer, looks: before.looks + 1 }))
  }
  const mayAllow = permission !== 'denied' || links.hasAppSettings
  return (
    <Animated.View
      key={isGranted ? looks : 'asleep'}
      pointerEvents={isGranted ? 'none' : 'box-none'}
      style={[styles.place, isGranted ? comeAndGo : come]}
    >
      {isGranted ? (
        <Pill size="large" color="success" hasDot title={t('radar.status.active')} />
      ) : (
        <Pill
          size="large"
          color="danger"
          icon={BellOff}
          title={t('radar.status.asleep')}
          onPress={mayAllow ? () => void allow() : undefined}
        />
      )}
    </Animated.View>
  )
}

const above = { opacity: 0, transform: [{ translateY: -20 }] }
const there = { opacity: 1, transform: [{ translateY: 0 }] }

const come = enterAnimation(400, above, there)

const comeAndGo: CSSAnimationProperties<ViewStyle> = {
  ...come,
  animationName: {
    from: above,
    '9%': there,
    '89%': there,
    to: { opacity: 0, transform: [{ translateY: -10 }] },
  },
  animationDuration: 4400,
}

const styles = StyleSheet.create({ place: { position: 'absolute', top: 10, alignSelf: 'center', zIndex: 10 } })
