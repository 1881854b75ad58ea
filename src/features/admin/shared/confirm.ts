import { showDialog } from '@/ui'

/** Asks for confirmation of a change that affects others. `action` is the button's title. */
export async function confirm(title: string, text: string, action: string): Promise<boolean> {
  const answer = await showDialog({
    title,
    text,
    buttons: [
      { text: 'Anuluj', style: 'cancel' },
      { text: action, style: 'destructive' },
    ],
    canDismiss: true,
  })
  return answer?.style === 'destructive'
}
