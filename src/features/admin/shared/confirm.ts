import { showDialog } from '@/ui'

/** Asks before something that others would feel. `action` is what the button says. */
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
