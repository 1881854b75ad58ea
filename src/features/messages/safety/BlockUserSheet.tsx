import Ban from 'lucide-react-native/icons/ban'
import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { memberKey, t, useI18n } from '@/core/i18n'
import { BRONTAVI_CONTACT_EMAIL } from '@/core/support'
import { blockUser } from '@/data/blocks'
import { haptic } from '@/platform/haptics'
import { Button, Icon, Sheet, showDialog, SideBySide, Text, type Theme, useStyles } from '@/ui'

import { SafetySign } from './SafetySign'

type BlockUserSheetProps = {
  visible: boolean
  onClose: () => void
  userId: number | null | undefined
  /** Name of the user to block. */
  targetLabel?: string
  /** Whether there may be deals with this person, which are hidden too. */
  affectsConversations?: boolean
  /** Called when the user is blocked and the sheet has closed. */
  onBlocked?: () => void
}

/** Lets the sheet close before `onBlocked` opens something else. */
const LEAVE_MS = 220

/** Explains what a block does, and blocks. */
export function BlockUserSheet(props: BlockUserSheetProps) {
  const { visible, onClose, userId, targetLabel, affectsConversations = true, onBlocked } = props
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { isBusy, run } = useTask(async isCurrent => {
    haptic('warning')
    const result = await blockUser(userId)
    haptic(result.ok ? 'success' : 'error')
    if (!result.ok) return explain(result.error)
    if (!isCurrent()) return
    onClose()
    if (onBlocked) setTimeout(onBlocked, LEAVE_MS)
  })
  const title = targetLabel ? t('block.titleNamed', { name: targetLabel }) : t('block.title')
  const effects = [t('block.body'), affectsConversations && t('block.conversations'), t('block.undo')]
  return (
    <Sheet
      isOpen={visible}
      onClose={onClose}
      title={title}
      header={<SafetySign icon={Ban} title={title} />}
      isInset
      footer={
        <SideBySide>
          <Button title={t('common.cancel')} kind="quiet" onPress={onClose} />
          <Button title={t('block.confirm')} color="danger" isBusy={isBusy} onPress={run} />
        </SideBySide>
      }
    >
      <Text align="center">{effects.filter(Boolean).join(' ')}</Text>
      <View style={styles.note}>
        <Icon icon={TriangleAlert} size={18} color="warning" />
        <Text variant="caption" style={styles.rest}>
          {t('block.note')}
        </Text>
      </View>
    </Sheet>
  )
}

const explain = (code: string) =>
  void showDialog({
    title: t(memberKey('block.errors.titles', code)),
    text: t(memberKey('block.errors.texts', code), { email: BRONTAVI_CONTACT_EMAIL }),
  })

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    note: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      padding: space.medium,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    rest: { flex: 1 },
  })
