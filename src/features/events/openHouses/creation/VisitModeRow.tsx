import Circle from 'lucide-react-native/icons/circle'
import CircleDot from 'lucide-react-native/icons/circle-dot'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type VisitMode } from '@/domain/events'
import { Icon, Text, Touchable, withHaptic } from '@/ui'

const texts = {
  FLEX: ['openHouse.create.visitModeFlex', 'openHouse.create.visitModeFlexHint'],
  SLOT_30: ['openHouse.create.visitModeSlot30', 'openHouse.create.visitModeSlot30Hint'],
  SLOT_60: ['openHouse.create.visitModeSlot60', 'openHouse.create.visitModeSlot60Hint'],
} as const

type VisitModeRowProps = { mode: VisitMode; isChosen: boolean; onChoose: (mode: VisitMode) => void }

export function VisitModeRow({ mode, isChosen, onChoose }: VisitModeRowProps) {
  const { t } = useI18n()
  const [title, hint] = texts[mode]
  const choose = withHaptic('selection', () => onChoose(mode))
  return (
    <Touchable
      role="radio"
      aria-checked={isChosen}
      label={t(title)}
      pressedScale={0.99}
      onPress={choose}
      style={styles.row}
    >
      <Icon icon={isChosen ? CircleDot : Circle} color={isChosen ? 'warning' : 'textFaint'} />
      <View style={styles.texts}>
        <Text variant="strong">{t(title)}</Text>
        <Text variant="caption">{t(hint)}</Text>
      </View>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  texts: { flex: 1, gap: 2 },
})
