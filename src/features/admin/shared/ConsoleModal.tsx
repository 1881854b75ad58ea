import { FixedLocale } from '@/core/i18n'
import { FullModal, type FullModalProps } from '@/ui'

/** What an area of the console gets from the administrator's section. */
export type ConsoleAreaProps = { visible: boolean; onClose: () => void }

type ConsoleModalProps = ConsoleAreaProps & Pick<FullModalProps, 'title' | 'subtitle' | 'right' | 'children'>

/** An area of the console over the whole app. Everything in it is Polish, also what our common pieces say. */
export const ConsoleModal = ({ visible, ...modal }: ConsoleModalProps) => (
  <FixedLocale value="pl">
    <FullModal isOpen={visible} {...modal} />
  </FixedLocale>
)
