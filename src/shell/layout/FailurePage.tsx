import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Button, EmptyState, type Theme, useStyles } from '@/ui'

export function FailurePage({ onRetry, onLeave }: { onRetry: () => void; onLeave: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View role="alert" aria-live="assertive" style={styles.page}>
      <EmptyState
        icon={TriangleAlert}
        title={t('common.failure.title')}
        text={t('common.failure.text')}
        action={
          <View style={styles.buttons}>
            <Button title={t('common.failure.retry')} onPress={onRetry} />
            <Button title={t('common.failure.toStart')} kind="plain" onPress={onLeave} />
          </View>
        }
      />
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, justifyContent: 'center', backgroundColor: colors.background },
    buttons: { gap: space.small },
  })
