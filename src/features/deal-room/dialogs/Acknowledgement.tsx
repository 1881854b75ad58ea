import Check from 'lucide-react-native/icons/check'
import { StyleSheet, View } from 'react-native'

import { Icon, Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

type AcknowledgementProps = { text: string; isGiven: boolean; onChange: (isGiven: boolean) => void }

/** Checkbox that the user must tick before an irreversible step. */
export function Acknowledgement({ text, isGiven, onChange }: AcknowledgementProps) {
  const styles = useStyles(createStyles)
  const toggle = withHaptic('selection', () => onChange(!isGiven))
  return (
    <Touchable role="checkbox" aria-checked={isGiven} label={text} onPress={toggle} style={styles.row}>
      <View style={[styles.box, isGiven && styles.checked]}>
        {isGiven && <Icon icon={Check} size={16} color="onAccent" strokeWidth={3} />}
      </View>
      <Text variant="label" style={styles.text}>
        {text}
      </Text>
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      padding: space.large - 2,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    box: {
      width: 24,
      height: 24,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.small - 1,
      borderWidth: 2,
      borderColor: colors.textFaint,
    },
    checked: { borderColor: colors.success, backgroundColor: colors.success },
    text: { flex: 1 },
  })
