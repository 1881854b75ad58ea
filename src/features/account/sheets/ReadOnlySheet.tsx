/*
 * Renders a sheet with a title, muted text and one button that closes it; it is open while
 * mounted, so the caller decides when it appears.
 */
import { type ReactNode } from 'react'

import { useI18n } from '@/core/i18n'
import { Button, Sheet, Text } from '@/ui'

/** Shown for values that can't be changed any more. */
export function ReadOnlySheet({
  title,
  onClose,
  children,
}: {
  title: string
  onClose: () => void
  children: ReactNode
}) {
  const { t } = useI18n()
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={title}
      footer={<Button title={t('common.close')} kind="quiet" onPress={onClose} />}
    >
      <Text color="textMuted">{children}</Text>
    </Sheet>
  )
}
