import { useId } from 'react'
import { ScrollView, StyleSheet, View, type ViewProps } from 'react-native'
import Animated from 'react-native-reanimated'

import { type DialogButton, type DialogEntry } from '@/core/dialog'
import { useI18n } from '@/core/i18n'

import { Button, type ButtonProps } from '../Button'
import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { Backdrop } from './Backdrop'
import { InitialA11yFocus } from './InitialA11yFocus'
import { popIn } from './layerMotion'

const LONGEST_SIDE_BY_SIDE = 14

/** The alert that `showDialog` opens. */
export function Dialog({ title, text, buttons, answer, dismiss }: DialogEntry) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const textId = useId()
  const offered = buttons?.length ? buttons : [{ text: t('common.ok') }]
  const isRow = offered.length === 2 && offered.every(button => button.text.length <= LONGEST_SIDE_BY_SIDE)
  return (
    <View style={styles.screen}>
      <Backdrop onPress={dismiss} blur={10} />
      <Animated.View
        role="alertdialog"
        aria-label={title}
        {...(text && describedBy(textId))}
        style={[styles.card, popIn]}
      >
        <ScrollView scrollsToTop={false} style={styles.scroll} alwaysBounceVertical={false}>
          <InitialA11yFocus style={styles.texts}>
            <Text variant="heading" align="center" role="heading" style={styles.title}>
              {title}
            </Text>
            {Boolean(text) && (
              <Text id={textId} align="center" style={styles.text}>
                {text}
              </Text>
            )}
          </InitialA11yFocus>
        </ScrollView>
        <View style={[styles.buttons, isRow && styles.row]}>
          {inOrder(offered, isRow).map((button, index) => (
            <Button
              key={index}
              title={button.text}
              {...looks(button, offered)}
              onPress={() => answer(button)}
              style={[styles.button, isRow && styles.inRow]}
            />
          ))}
        </View>
      </Animated.View>
    </View>
  )
}

/** Web only: screen readers read the text together with the title. */
const describedBy = (id: string) => ({ 'aria-describedby': id }) as ViewProps

/** Puts the cancel button where users expect it: on the left, or at the bottom. */
function inOrder(buttons: readonly DialogButton[], isRow: boolean): DialogButton[] {
  const ways = buttons.filter(button => button.style !== 'cancel')
  const out = buttons.filter(button => button.style === 'cancel')
  return isRow ? [...out, ...ways] : [...ways, ...out]
}

/** Only the first action is filled, because one button should stand out. */
function looks(button: DialogButton, offered: readonly DialogButton[]): Pick<ButtonProps, 'kind' | 'color'> {
  if (button.style === 'cancel') return { kind: 'quiet' }
  const isFirst = button === offered.find(other => other.style !== 'cancel')
  return { kind: isFirst ? 'primary' : 'soft', color: button.style === 'destructive' ? 'danger' : 'accent' }
}

const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.huge },
    card: {
      width: '100%',
      maxWidth: 340,
      maxHeight: '86%',
      padding: space.large,
      borderRadius: radius.giant,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surfaceRaised,
      boxShadow: shadow.floating,
    },
    scroll: { flexGrow: 0 },
    texts: { padding: space.small, paddingBottom: space.large + space.tiny, gap: space.small },
    title: { fontSize: 18 },
    text: { fontSize: 15, lineHeight: 21, color: colors.textMuted },
    buttons: { gap: space.small },
    row: { flexDirection: 'row' },
    button: { minHeight: 48, paddingHorizontal: space.medium },
    inRow: { flex: 1 },
  })
