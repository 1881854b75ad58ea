import { create } from 'zustand'

import { t } from './i18n'

export type DialogButton = {
  text: string
  style?: 'default' | 'cancel' | 'destructive'
  /** Runs after the dialog has closed. */
  onPress?: () => void
}

export type DialogOptions<Button extends DialogButton = DialogButton> = {
  title: string
  text?: string
  /** Up to three; a single "OK" when not given. */
  buttons?: readonly Button[]
  /** Whether the back action, the Escape key and a tap beside the dialog close it without an answer. */
  canDismiss?: boolean
}

export type DialogEntry = DialogOptions & {
  id: number
  answer: (button: DialogButton) => void
  /** Does nothing unless `canDismiss` is set. */
  dismiss: () => void
}

/** The first one is shown, the others wait. */
const useDialogQueue = create<{ queue: readonly DialogEntry[] }>()(() => ({ queue: [] }))

export const useCurrentDialog = () => useDialogQueue(({ queue }) => queue[0])

/** Called when the component that shows the dialogs unmounts. */
export const dropDialogs = () => useDialogQueue.setState({ queue: [] })

/** Closes the open dialog, because its page has closed. If it can't be dismissed, this presses its cancel button. */
export function dismissDialog() {
  const dialog = useDialogQueue.getState().queue[0]
  const wayOut = dialog?.buttons?.find(({ style }) => style === 'cancel')
  if (wayOut && !dialog?.canDismiss) dialog?.answer(wayOut)
  else dialog?.dismiss()
}

let lastId = 0

/**
 * Shows a dialog; several are shown one after the other. Can be called from anywhere. Returns the pressed button, or
 * null if the dialog was dismissed.
 */
export function showDialog<Button extends DialogButton>(options: DialogOptions<Button>): Promise<Button | null> {
  return new Promise(resolve => {
    const id = ++lastId
    const close = (button: DialogButton | null) => {
      const { queue } = useDialogQueue.getState()
      // A second tap may come before the dialog has gone from the screen.
      if (queue[0]?.id !== id) return
      useDialogQueue.setState({ queue: queue.slice(1) })
      button?.onPress?.()
      resolve(button as Button | null)
    }
    const entry: DialogEntry = { ...options, id, answer: close, dismiss: () => options.canDismiss && close(null) }
    useDialogQueue.setState(({ queue }) => ({ queue: [...queue, entry] }))
  })
}

type Question = Pick<DialogOptions, 'title' | 'text'> & {
  /** Title of the button that agrees. */
  yes: string
  no?: string
  isDestructive?: boolean
}

/** Asks before an action, and returns whether the user agrees. */
export async function confirm({
  title,
  text,
  yes,
  no = t('common.cancel'),
  isDestructive,
}: Question): Promise<boolean> {
  const agree = { text: yes, style: isDestructive ? 'destructive' : 'default' } as const
  return (
    (await showDialog({ title, text, buttons: [{ text: no, style: 'cancel' }, agree], canDismiss: true })) === agree
  )
}
