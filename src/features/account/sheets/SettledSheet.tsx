/*
 * Renders a title and muted text in a sheet that is open while mounted, with the Polish label of
 * its closing button written directly here.
 */
import { type ReactNode } from 'react'

import { Button, Sheet, Text } from '@/ui'

/** For what can't be changed any more. */
export function SettledSheet({
  title,
  onClose,
  children,
}: {
  title: string
  onClose: () => void
  children: ReactNode
}) {
  return (
    <Sheet isOpen onClose={onClose} title={title} footer={<Button title="Zamknij" kind="quiet" onPress={onClose} />}>
      <Text color="textMuted">{children}</Text>
    </Sheet>
  )
}
