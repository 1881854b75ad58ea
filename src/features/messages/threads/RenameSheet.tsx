import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { type ContactThread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, SideBySide, TextField } from '@/ui'

import { useContactThreadPrefsStore } from './threadPrefs'
import { threadName } from './threadTexts'

type RenameSheetProps = { thread: ContactThread; onClose: () => void }

/** Gives the other user a name that is stored only on this device. */
export function RenameSheet({ thread, onClose }: RenameSheetProps) {
  const { t } = useI18n()
  const [name, setName] = useState(() => threadName(thread))
  const save = () => {
    haptic('selection')
    void useContactThreadPrefsStore.getState().setAlias(thread.id, name)
    onClose()
  }
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={t('contact.list.renameTitle')}
      isInset
      footer={
        <SideBySide>
          <Button title={t('contact.list.deleteCancel')} kind="quiet" onPress={onClose} />
          <Button title={t('contact.list.renameSave')} onPress={save} />
        </SideBySide>
      }
    >
      <TextField
        placeholder={t('contact.list.renamePlaceholder')}
        value={name}
        onChangeText={setName}
        autoFocus
        returnKeyType="done"
        onSubmitEditing={save}
      />
    </Sheet>
  )
}
