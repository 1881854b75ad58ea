import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Banner, Button, type ButtonProps, SideBySide } from '@/ui'

type DialogFooterProps = {
  error: string | null
  isSending: boolean
  way: { title: string; onPress: () => void }
  /** Its title, what it does, and whether it can be pressed. */
  action: Pick<ButtonProps, 'title' | 'onPress' | 'disabled' | 'color'>
  children?: ReactNode
}

/** The way out and the one action of a dialog, under what went wrong. */
export const DialogFooter = ({ error, isSending, way, action, children }: DialogFooterProps) => (
  <View style={styles.footer}>
    {error !== null && (
      <Banner isAlert tone="danger" icon={TriangleAlert}>
        {error}
      </Banner>
    )}
    <SideBySide>
      <Button {...way} kind="quiet" disabled={isSending} style={styles.button} />
      <Button {...action} isBusy={isSending} style={styles.button} />
    </SideBySide>
    {children}
  </View>
)

// Equally high when the title of one takes two lines.
const styles = StyleSheet.create({ footer: { gap: 12 }, button: { flexGrow: 1 } })
