import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Touchable } from '@/ui'

import { type RadialMenuItem, radialMenuItems } from './radialMenu'

/**
 * The menu for keyboards and the screen readers of browsers, which can't hold a finger down: a button for each item. None
 * is seen, but the menu shows the one that has the focus.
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
