import { useEffect, useRef } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'

import { Button } from './Button'
import { Icon, type IconGlyph } from './Icon'
import { useInitialA11yFocus } from './layers/InitialA11yFocus'
import { Sheet } from './layers/Sheet'
import { Text } from './Text'
import { useStyles } from './theme/ThemeProvider'
import { type AnyColor, type Theme } from './theme/tokens'
import { Touchable } from './Touchable'

export type MenuAction = {
  title: string
  icon: IconGlyph
  /** Colour of the icon; "danger" for actions that can't be undone. */
  color?: AnyColor
  onPress: () => void
}

export type ActionMenuProps = { isOpen: boolean; onClose: () => void; actions: readonly MenuAction[] }

/** Delay before an action runs, because the menu would cover what it opens. */
const LEAVE_MS = 180

/** A menu at the bottom of the screen. An action runs once the menu has closed, unless the page was left meanwhile. */
export function ActionMenu({ isOpen, onClose, actions }: ActionMenuProps) {
  const { t } = useI18n()
  const next = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(next.current), [])

  const choose = ({ onPress }: MenuAction) => {
    haptic('selection')
    onClose()
    clearTimeout(next.current)
    next.current = setTimeout(onPress, LEAVE_MS)
  }
  return (
    <Sheet
      isOpen={isOpen}
      onClose={onClose}
      title={t('common.menu')}
      header={<></>}
      isInset
      footer={<Button title={t('common.cancel')} kind="quiet" onPress={onClose} />}
    >
      {actions.map((action, index) => (
        <Action key={action.title} {...action} isFirst={index === 0} onPress={() => choose(action)} />
      ))}
    </Sheet>
  )
}

function Action({ title, icon, color, isFirst, onPress }: MenuAction & { isFirst: boolean }) {
  const styles = useStyles(createStyles)
  return (
    <Touchable ref={useInitialA11yFocus(isFirst)} onPress={onPress} pressedScale={0.99} style={styles.action}>
      <Icon icon={icon} size={22} color={color} />
      <Text variant="strong" style={styles.title}>
        {title}
      </Text>
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    action: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      minHeight: 52,
      paddingHorizontal: space.large,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    title: { flex: 1 },
  })
