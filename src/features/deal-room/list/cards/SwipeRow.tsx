import { type ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { Icon, type IconGlyph, IsCompactText, Text, type Theme, Touchable, type TouchableProps, useStyles } from '@/ui'

import { ACTION_WIDTH, type Side, useSwipe } from './useSwipe'

type SwipeAction = {
  title: string
  /** Object of the action, for screen readers. */
  of: string
  icon: IconGlyph
  isFilled?: boolean
  /** Background colour, under white text. */
  color: string
  onPress: () => void
}

type SwipeRowProps = {
  /** Id of the row's content: a new one closes the row. */
  id: number | string
  /** Uncovered by a swipe to the right. */
  left: SwipeAction
  /** Uncovered by a swipe to the left. */
  right?: SwipeAction
  children: ReactNode
}

/**
 * A card that is swiped aside to reveal its actions. Keyboards reach the buttons behind it. VoiceOver and TalkBack
 * don't: they get the actions from `swipeActions`.
 */
export function SwipeRow({ id, left, right, children }: SwipeRowProps) {
  const styles = useStyles(createStyles)
  const swipe = useSwipe(id, right !== undefined)
  const close = () => swipe.show('closed')
  const button = (side: Side, { title, of, icon, isFilled, color, onPress }: SwipeAction) => (
    <Animated.View style={[styles.action, { [side]: 0 }, swipe[side]]}>
      <Touchable
        label={`${title}: ${of}`}
        onFocus={({ target }) => isFocusShown(target) && swipe.show(side)}
        onBlur={close}
        onPress={() => {
          close()
          onPress()
        }}
        style={[styles.button, { backgroundColor: color }]}
      >
        <Icon icon={icon} size={22} color="onAccent" isFilled={isFilled} />
        <Text variant="badge" color="onAccent" align="center" numberOfLines={1} adjustsFontSizeToFit>
          {title}
        </Text>
      </Touchable>
    </Animated.View>
  )
  return (
    <View ref={swipe.frame}>
      <GestureDetector gesture={swipe.gesture} touchAction="pan-y">
        <Animated.View style={[styles.card, swipe.card]}>
          <IsCompactText value>{children}</IsCompactText>
          {swipe.side !== 'closed' && <Touchable aria-hidden tabIndex={-1} onPress={close} style={styles.cover} />}
        </Animated.View>
      </GestureDetector>
      {button('left', left)}
      {right && button('right', right)}
    </View>
  )
}

/** False when a dialog that was closed by touch or mouse returns the focus to the button. */
const isFocusShown = (button: unknown) => Platform.OS !== 'web' || (button as Element).matches(':focus-visible')

/** Accessibility actions for the card's own button. */
export function swipeActions(...actions: (SwipeAction | undefined)[]): Partial<TouchableProps> {
  const offered = actions.filter(action => action !== undefined)
  return {
    accessibilityActions: offered.map(({ title }) => ({ name: title, label: title })),
    onAccessibilityAction: ({ nativeEvent: { actionName } }) =>
      offered.find(({ title }) => title === actionName)?.onPress(),
  }
}

const createStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    // The buttons follow the card in focus order, but lie below it.
    card: { zIndex: 1 },
    action: { position: 'absolute', top: 0, bottom: 0, width: ACTION_WIDTH },
    button: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      paddingHorizontal: 6,
      borderRadius: radius.huge,
    },
    // Pressing an open card closes it.
    cover: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  })
