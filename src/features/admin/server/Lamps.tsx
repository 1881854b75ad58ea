import RefreshCw from 'lucide-react-native/icons/refresh-cw'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { IconButton, LoopingView, Text, type Theme, Touchable, useStyles, withAlpha } from '@/ui'

import { type CoreLight } from './useCore'

type LampsProps = {
  light: CoreLight
  isBusy: boolean
  onStart: () => void
  onStop: () => void
  onRefresh: () => void
}

/** State of the CORE service. The outer lamps switch it. */
export function Lamps({ light, isBusy, onStart, onStop, onRefresh }: LampsProps) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.row}>
      <Lamp
        title="OFFLINE"
        color="#FF453A"
        isLit={light === 'offline'}
        onPress={onStop}
        disabled={isBusy || light === 'offline'}
      />
      <Lamp title="ŁADOWANIE" color="#FFCC00" isLit={light === 'loading'} blinks />
      <Lamp title="ONLINE" color="#34C759" isLit={light === 'online'} onPress={onStart} disabled={isBusy} />
      <IconButton icon={RefreshCw} label="Odśwież" kind="quiet" onPress={onRefresh} />
    </View>
  )
}

type LampProps = {
  title: string
  color: string
  isLit: boolean
  blinks?: boolean
  /** Without it, the lamp is only an indicator. */
  onPress?: () => void
  disabled?: boolean
}

function Lamp({ title, color, isLit, blinks = false, onPress, disabled }: LampProps) {
  const styles = useStyles(createStyles)
  const look = isLit
    ? { backgroundColor: color, boxShadow: `0px 0px 16px ${withAlpha(color, 0.55)}` }
    : [styles.unlit, disabled && styles.disabled]
  const text = (
    <Text
      variant="badge"
      color={isLit ? '#10130f' : 'textMuted'}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.7}
      style={styles.title}
    >
      {title}
    </Text>
  )
  return (
    <LoopingView motion={blinks && isLit && doubleFlash} style={styles.cell}>
      {onPress ? (
        <Touchable aria-selected={isLit} disabled={disabled} onPress={onPress} style={[styles.lamp, look]}>
          {text}
        </Touchable>
      ) : (
        <View style={[styles.lamp, look]}>{text}</View>
      )}
    </LoopingView>
  )
}

const doubleFlash: CSSAnimationProperties<ViewStyle> = {
  animationName: { '0%': { opacity: 1 }, '17%': { opacity: 0.12 }, '34%': { opacity: 1 }, '51%': { opacity: 0.18 } },
  animationDuration: 530,
  animationIterationCount: 'infinite',
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    cell: { flex: 1 },
    lamp: {
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      paddingHorizontal: 2,
      borderRadius: radius.medium,
    },
    title: { fontSize: 10, letterSpacing: 0 },
    unlit: { backgroundColor: colors.fill, opacity: 0.75 },
    disabled: { opacity: 0.45 },
  })
