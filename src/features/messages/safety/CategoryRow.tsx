import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

import { type ReportCategory } from './sendReport'

type CategoryRowProps = {
  category: ReportCategory
  isChosen: boolean
  onChoose: (category: ReportCategory) => void
}

/** One reason to report something. */
export function CategoryRow({ category, isChosen, onChoose }: CategoryRowProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const choose = withHaptic('selection', () => onChoose(category))
  return (
    <Touchable
      role="radio"
      aria-checked={isChosen}
      onPress={choose}
      pressedScale={0.99}
      style={[styles.row, isChosen && styles.chosen]}
    >
      <View style={[styles.ring, isChosen && styles.chosenRing]}>{isChosen && <View style={styles.dot} />}</View>
      <View style={styles.texts}>
        <Text variant={isChosen ? 'strong' : 'body'}>{t(`report.reasons.${category}.label`)}</Text>
        <Text variant="caption">{t(`report.reasons.${category}.subtitle`)}</Text>
      </View>
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      padding: space.medium,
      borderRadius: radius.large,
      borderWidth: 1.5,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
    chosen: { borderColor: colors.danger, backgroundColor: colors.dangerSoft },
    ring: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 22,
      height: 22,
      borderRadius: 11,
      borderWidth: 2,
      borderColor: colors.textFaint,
    },
    chosenRing: { borderColor: colors.danger },
    dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.danger },
    texts: { flex: 1, gap: 2 },
  })
