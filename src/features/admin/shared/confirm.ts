import { confirm as ask } from '@/ui'

/** Asks for confirmation of a change that affects others. `yes` is the button's title. */
export const confirm = (title: string, text: string, yes: string): Promise<boolean> =>
  ask({ title, text, yes, no: 'Anuluj', isDestructive: true })
