import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Banner, Button, type ButtonProps, SideBySide } from '@/ui'

type DialogFooterProps = {
  error: string | null
  isSending: boolean
  way: { title: string; onPress: () => void }
  action: Pick<ButtonProps, 'title' | 'onPress' | 'disabled' | 'color'>
  children?: ReactNode
}

/** Buttons to leave and to act at the end of a dialog, below its error. */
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

// Keeps the buttons equally high when one title takes two lines.
const styles = StyleSheet.create({ footer: { gap: 12 }, button: { flexGrow: 1 } })
