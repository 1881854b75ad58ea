import { confirm } from '@/ui'

/** Asks for confirmation of a change that affects others. `yes` is the button's title. */
export const confirmChange = (title: string, text: string, yes: string): Promise<boolean> =>
  confirm({ title, text, yes, no: 'Anuluj', isDestructive: true })
