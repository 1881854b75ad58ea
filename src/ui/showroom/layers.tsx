/*
 * Shows what opens above the page: dialogs, sheets and a full modal. Dialogs are requested by a
 * function call that returns a promise, and the awaited button ends up in a caption. Sheets and
 * the modal are declared in the tree instead, and open or close as local state changes. A button
 * in the first sheet also opens a dialog, which brings the two ways together.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { showDialog } from '@/core/dialog'

import { Button } from '../Button'
import { TextField } from '../inputs/TextField'
import { FullModal } from '../layers/FullModal'
import { Sheet } from '../layers/Sheet'
import { List } from '../page/List'
import { Text } from '../Text'
import { Row } from './Row'
import { type ShowroomSection } from './Showroom'

function Dialogs() {
  // Holds the text of the last answer; the dash stands until a dialog has been answered.
  const [answer, setAnswer] = useState('–')
  // Takes its parameter type from `showDialog`, so the samples can't drift from what that function
  // accepts. The await lasts until the dialog is over. If it resolves with `remove`, the caption
  // says "Usuń"; if it resolves without a button, it says "dismissed".
  const ask = async (options: Parameters<typeof showDialog>[0]) => {
    const button = await showDialog(options)
    setAnswer(button?.text ?? 'dismissed')
  }
  // `as const` keeps the style as the literal 'destructive'. In a separate constant it would
  // otherwise widen to `string`.
  const remove = { text: 'Usuń', style: 'destructive' } as const
  const cancel = { text: 'Anuluj', style: 'cancel' } as const
  return (
    <>
      <Row>
        <Button
          size="small"
          kind="soft"
          title="One button"
          onPress={() => ask({ title: 'Kod wysłany', text: 'Wpisz kod poniżej i potwierdź.' })}
        />
        <Button
          size="small"
          kind="soft"
          title="Two buttons"
          onPress={() => ask({ title: 'Usunąć ofertę?', text: 'Tego nie można cofnąć.', buttons: [cancel, remove] })}
        />
        <Button
          size="small"
          kind="soft"
          title="Three buttons"
          onPress={() =>
            ask({ title: 'Dodaj zdjęcie', buttons: [{ text: 'Aparat' }, { text: 'Galeria zdjęć' }, cancel] })
          }
        />
        <Button
          size="small"
          kind="soft"
          title="Can be dismissed"
          onPress={() => ask({ title: 'Oceń aplikację', buttons: [{ text: 'Oceń' }], canDismiss: true })}
        />
        <Button
          size="small"
          kind="soft"
          title="Two in a row"
          onPress={() => {
            // The first promise isn't awaited, so the second dialog is requested while the first
            // is still unanswered. Each call sets the answer when it resolves, and the caption
            // keeps whichever came last. `void` marks the promises as dropped on purpose.
            void ask({ title: 'Pierwsze pytanie' })
            void ask({ title: 'Drugie pytanie' })
          }}
        />
      </Row>
      <Text variant="caption">{`Last answer: ${answer}`}</Text>
    </>
  )
}

/**
 * Built once at module level, so the list gets the same array on every render. The labels run from
 * "Wiersz 1" to "Wiersz 500".
 */
const rows = Array.from({ length: 500 }, (_, index) => `Wiersz ${index + 1}`)

function Layers() {
  // One value names the open layer and undefined means none, so two of them can't be open
  // together. A separate flag for each would allow that.
  const [open, setOpen] = useState<'form' | 'card' | 'list' | 'modal'>()
  // Lives outside the sheet, so the typed first name is still there after closing and reopening
  // it. The surname field has no state here.
  const [name, setName] = useState('')
  // Shared by all four layers, which is possible because only one can be open. The save button
  // doesn't call it, so the sheet stays open beneath its dialog.
  const close = () => setOpen(undefined)
  return (
    <Row>
      <Button size="small" kind="soft" title="Sheet" onPress={() => setOpen('form')} />
      <Button size="small" kind="soft" title="Inset sheet" onPress={() => setOpen('card')} />
      <Button size="small" kind="soft" title="Sheet with a list" onPress={() => setOpen('list')} />
      <Button size="small" kind="soft" title="Full modal" onPress={() => setOpen('modal')} />

      <Sheet
        isOpen={open === 'form'}
        onClose={close}
        title="Imię i nazwisko"
        subtitle="Tak zobaczą Cię inni"
        footer={
          <Button title="Zapisz" onPress={() => showDialog({ title: 'Zapisano', text: 'Dialog nad arkuszem.' })} />
        }
      >
        <TextField label="Imię" value={name} onChangeText={setName} />
        <TextField label="Nazwisko" />
      </Sheet>

      <Sheet
        isOpen={open === 'card'}
        onClose={close}
        title="Usuń ofertę"
        isInset
        footer={<Button title="Usuń na stałe" color="danger" onPress={close} />}
      >
        <Text color="textMuted">Tego nie można cofnąć.</Text>
      </Sheet>

      <Sheet isOpen={open === 'list'} onClose={close} isTall canScroll={false}>
        <List data={rows} renderItem={({ item }) => <Text style={styles.line}>{item}</Text>} />
      </Sheet>

      <FullModal isOpen={open === 'modal'} onClose={close} title="Powiadomienia">
        <View style={styles.modal}>
          <Text color="textMuted">Cała strona nad aplikacją.</Text>
        </View>
      </FullModal>
    </Row>
  )
}

export const layerSections: ShowroomSection[] = [
  { title: 'Dialogs', render: Dialogs },
  { title: 'Sheets and modals', render: Layers },
]

/**
 * The horizontal padding is on each line and not on the list around it.
 */
const styles = StyleSheet.create({ line: { paddingHorizontal: 20, paddingVertical: 14 }, modal: { padding: 20 } })
