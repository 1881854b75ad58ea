import ChevronDown from 'lucide-react-native/icons/chevron-down'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { countryLabelInOwnLanguage, dialCodeFor, flagEmojiFromIso2, type PhoneCountry } from '@/core/phone'
import { Icon, Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

import { PhoneCountryPickerModal } from './PhoneCountryPicker'

/** The country of a phone number; a tap opens the choice of another one. */
export function CountryChip({ iso, onChange }: { iso: PhoneCountry; onChange: (iso: PhoneCountry) => void }) {
  const styles = useStyles(createStyles)
  const [isPickerOpen, setIsPickerOpen] = useState(false)
  return (
    <>
      <Touchable
        label={`${countryLabelInOwnLanguage(iso)}, +${dialCodeFor(iso)}`}
        onPress={withHaptic('selection', () => setIsPickerOpen(true))}
        style={styles.chip}
      >
        <Text style={styles.flag}>{flagEmojiFromIso2(iso)}</Text>
        <Text variant="strong">{`+${dialCodeFor(iso)}`}</Text>
        <Icon icon={ChevronDown} size={16} color="textMuted" />
      </Touchable>
      <PhoneCountryPickerModal
        visible={isPickerOpen}
        selectedIso={iso}
        onSelect={onChange}
        onClose={() => setIsPickerOpen(false)}
      />
    </>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 52,
      paddingHorizontal: space.medium,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    flag: { fontSize: 22, lineHeight: 28 },
  })
