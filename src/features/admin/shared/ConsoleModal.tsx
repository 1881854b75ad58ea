import { FixedLocale } from '@/core/i18n'
import { FullModal, type FullModalProps } from '@/ui'

/** Props that `AdminSection` passes to each area of the console. */
export type ConsoleAreaProps = { visible: boolean; onClose: () => void }

type ConsoleModalProps = ConsoleAreaProps & Pick<FullModalProps, 'title' | 'subtitle' | 'children'>

/** Full-screen area of the console. Always in Polish, including the texts of shared components. */
export const ConsoleModal = ({ visible, ...modal }: ConsoleModalProps) => (
  <FixedLocale value="pl">
    <FullModal isOpen={visible} {...modal} />
  </FixedLocale>
)
