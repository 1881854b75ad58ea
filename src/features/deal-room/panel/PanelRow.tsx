/*
 * Lays out one negotiation as a foldable row whose round icon shows the state by colour and
 * motion. The row holds no open state of its own: the parent passes `isOpen` and changes it in
 * `onToggle`.
 */
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { type PanelState } from '@/domain/deals'
import { chatColors, Collapsible, Icon, type IconGlyph, LoopingView, withAlpha } from '@/ui'

type PanelRowProps = {
  icon: IconGlyph
  state: PanelState
  title: string
  /** State of the negotiation in one line. */
  status: string
  /** Below the status, even while the row is folded. */
  below?: ReactNode
  isOpen: boolean
  onToggle: () => void
  children: ReactNode
}

/** One of a deal's two negotiations: price or visit. */
export function PanelRow({ icon, state, title, status, below, isOpen, onToggle, children }: PanelRowProps) {
  // `below` has two places, inside the content and, while folded, after it. React treats these as
  // separate elements, so state inside `below` doesn't carry over from one to the other.
  return (
    <View>
      <Collapsible
        left={<StateIcon icon={icon} state={state} />}
        title={title}
        subtitle={status}
        isOpen={isOpen}
        onToggle={onToggle}
      >
        <View style={styles.content}>
          {below}
          {children}
        </View>
      </Collapsible>
      {!isOpen && below}
    </View>
  )
}

const tints: Record<PanelState, string> = { IDLE: '#8E8E93', PENDING: '#FFD60A', ACCEPTED: chatColors.dark.primary }

/** Blinks while a proposal is pending, and shakes when it is accepted. */
const StateIcon = ({ icon, state }: { icon: IconGlyph; state: PanelState }) => (
  <LoopingView
    motion={state === 'PENDING' && blink}
    style={[styles.icon, { backgroundColor: withAlpha(tints[state], 0.15) }, state === 'ACCEPTED' && shake]}
  >
    <Icon icon={icon} size={22} color={tints[state]} />
  </LoopingView>
)

const turn = (degrees: number) => ({ transform: [{ rotate: `${degrees}deg` }] })

/**
 * Alternating makes one full blink last 1040 ms: 520 to fade and 520 to return.
 */
const blink = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.35 } },
  animationDuration: 520,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const

/**
 * Without an iteration count it plays once. The widest turns come at about 90 and 211 ms, and it
 * ends upright.
 */
const shake = {
  animationName: { '0%': turn(0), '21%': turn(-12), '49%': turn(12), '72%': turn(-8), '100%': turn(0) },
  animationDuration: 430,
}

const styles = StyleSheet.create({
  icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  content: { gap: 12, paddingBottom: 8 },
})
