import Check from 'lucide-react-native/icons/check'
import X from 'lucide-react-native/icons/x'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Icon, Spinner, useTheme } from '@/ui'

import { type Availability } from '../../useAvailability'
import { Pop } from './Pop'

type StatusIconProps = {
  status: Availability
  /** Accessibility label of the red cross. */
  takenLabel: string
}

/** The result of the last check of a field. */
export function StatusIcon({ status, takenLabel }: StatusIconProps) {
  const { colors } = useTheme()
  const [shown, setShown] = useState(status)
  // Keeps its icon while fading out.
  if (status !== 'idle' && status !== shown) setShown(status)
  const ground = { loading: 'transparent', available: colors.accentSoft, taken: colors.dangerSoft, idle: 'transparent' }
  return (
    <Pop
      isShown={status !== 'idle'}
      {...(status === 'taken' && { role: 'img', 'aria-label': takenLabel })}
      style={[styles.disc, { backgroundColor: ground[shown] }]}
    >
      {shown === 'loading' && <Spinner color="accent" />}
      {shown === 'available' && <Icon icon={Check} size={17} color="accent" strokeWidth={3} />}
      {shown === 'taken' && <Icon icon={X} size={17} color="#ef4444" strokeWidth={3} />}
    </Pop>
  )
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', width: 30, height: 30, borderRadius: 15 },
})
