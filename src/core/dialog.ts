import { create } from 'zustand'

export type DialogButton = {
  text: string
  style?: 'default' | 'cancel' | 'destructive'
  /** Runs when the dialog has gone. */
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
  /** Does nothing where the caller wants an answer. */
  dismiss: () => void
}

/** The first one is shown, the others wait. */
const useDialogQueue = create<{ queue: readonly DialogEntry[] }>()(() => ({ queue: [] }))

export const useCurrentDialog = () => useDialogQueue(({ queue }) => queue[0])

/** For the host that shows them, when it goes away. */
export const dropDialogs = () => useDialogQueue.setState({ queue: [] })

/** Takes back the question on the screen, whose page is no longer there. One that wants an answer gets its way out. */
export function dismissDialog() {
  const dialog = useDialogQueue.getState().queue[0]
  const wayOut = dialog?.buttons?.find(({ style }) => style === 'cancel')
  if (wayOut && !dialog?.canDismiss) dialog?.answer(wayOut)
  else dialog?.dismiss()
}

let lastId = 0

/**
 * Asks the user. Callable from anywhere; several dialogs come one after the other. Gives the pressed button, or null
 * when the dialog was dismissed.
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
