import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import X from 'lucide-react-native/icons/x'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { IconButton } from './IconButton'
import { Text } from './Text'
import { useStyles } from './theme/ThemeProvider'
import { type Theme } from './theme/tokens'

export type HeaderProps = {
  title: string
  subtitle?: string
  /** Shows a back chevron on the left. */
  onBack?: () => void
  /** Shows a close button on the right. */
  onClose?: () => void
  /** Label of the close button, if "close" doesn't say enough. */
  closeLabel?: string
  right?: ReactNode
}

/** The title row of a page, a full modal or a sheet. */
export function Header({ title, subtitle, onBack, onClose, closeLabel, right }: HeaderProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View style={styles.row}>
      {onBack && <IconButton icon={ChevronLeft} label={t('common.back')} kind="quiet" size={40} onPress={onBack} />}
      <View style={styles.titles}>
        <Text variant="title" numberOfLines={2}>
          {title}
        </Text>
        {subtitle !== undefined && (
          <Text variant="caption" numberOfLines={2}>
            {subtitle}
          </Text>
        )}
      </View>
      {right}
      {onClose && (
        <IconButton icon={X} label={closeLabel ?? t('common.close')} kind="quiet" size={32} onPress={onClose} />
      )}
    </View>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: space.medium, minHeight: 44 },
    titles: { flex: 1 },
  })
