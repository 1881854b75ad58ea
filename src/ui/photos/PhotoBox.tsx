/*
 * Shows either a dashed box with an icon and a title, or the chosen picture filling a taller box.
 * Both are the same button, which calls `onPick`. The component keeps no state: the caller stores
 * the picture and passes it back as `source`.
 */
import X from 'lucide-react-native/icons/x'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { Icon, type IconGlyph } from '../Icon'
import { IconButton } from '../IconButton'
import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { Photo } from './Photo'

export type PhotoBoxProps = {
  /**
   * Null, undefined and an empty string all count as no picture, which also hides the remove
   * button.
   */
  source: string | null | undefined
  /**
   * Drawn in the empty box, and passed to `Photo`, which shows it if the picture fails to load.
   */
  icon: IconGlyph
  /** Name of the action. */
  title: string
  /** Opens the photo picker, also to replace the current picture. */
  onPick: () => void
  /** Shows a remove button on the picture. */
  onRemove?: () => void
}

/** A field for one picture, such as a floor plan. */
export function PhotoBox({ source, icon, title, onPick, onRemove }: PhotoBoxProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  // The remove button is a sibling of the box, laid over its corner, and not a child, so that one
  // button isn't nested in another.
  return (
    <View>
      <Touchable
        label={title}
        onPress={onPick}
        pressedScale={0.98}
        style={[styles.box, source ? styles.full : undefined]}
      >
        {source ? (
          <Photo source={source} icon={icon} style={StyleSheet.absoluteFill} />
        ) : (
          <>
            <Icon icon={icon} size={22} color="accent" />
            <Text variant="strong" color="accent">
              {title}
            </Text>
          </>
        )}
      </Touchable>
      {Boolean(source) && onRemove && (
        <IconButton
          icon={X}
          label={t('common.delete')}
          size={32}
          color="#ffffff"
          onPress={onRemove}
          style={styles.remove}
        />
      )}
    </View>
  )
}

/**
 * `full` is applied after `box` and overrides it: the height grows from 72 to 210 and the dashed
 * border goes.
 */
const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: space.medium,
      height: 72,
      borderRadius: radius.huge,
      borderWidth: 1.5,
      borderStyle: 'dashed',
      borderColor: colors.accent,
      backgroundColor: colors.accentSoft,
      overflow: 'hidden',
    },
    full: { height: 210, borderWidth: 0 },
    remove: { position: 'absolute', top: 10, right: 10, backgroundColor: 'rgba(0,0,0,0.55)' },
  })
