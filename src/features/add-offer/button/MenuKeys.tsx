import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Touchable } from '@/ui'

import { type RadialMenuItem, radialMenuItems } from './radialMenu'

/**
 * One invisible button for each menu item, for keyboards and browser screen readers, which can't long-press. While one
 * has the focus, the menu shows its item.
 */
export function MenuKeys({ show }: { show: (item: RadialMenuItem | null) => void }) {
  const { t } = useI18n()
  return radialMenuItems.map(item => (
    <Touchable
      key={item.key}
      label={t(item.label)}
      onFocus={() => show(item)}
      onBlur={() => show(null)}
      onPress={item.run}
      style={styles.key}
    />
  ))
}

const styles = StyleSheet.create({ key: { ...StyleSheet.absoluteFill, opacity: 0, pointerEvents: 'none' } })
