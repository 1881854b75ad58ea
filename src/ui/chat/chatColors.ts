import { type ViewStyle } from 'react-native'

import { type ResolvedTheme } from '@/core/theme'

import { useTheme } from '../theme/ThemeProvider'

const dark = {
  background: '#000000',
  surface: '#1C1C1E',
  surfaceElevated: '#2C2C2E',
  /** The reader's own bubbles, with black text, and the send button. */
  primary: '#34C759',
  textBase: '#FFFFFF',
  /** Text in the other person's bubbles. */
  textPeer: '#FFFFFF',
  textMuted: 'rgba(235, 235, 245, 0.6)',
  border: 'rgba(255, 255, 255, 0.1)',
  inputBarBg: 'transparent',
  sendIconIdle: 'rgba(255,255,255,0.4)',
  backPressed: 'rgba(255,255,255,0.1)',
  shadow: 'none',
}

export type ChatColors = typeof dark

export const chatColors: Record<ResolvedTheme, ChatColors> = {
  dark,
  light: {
    background: '#F2F2F7',
    surface: '#FFFFFF',
    surfaceElevated: '#FFFFFF',
    primary: '#34C759',
    textBase: '#000000',
    textPeer: '#1C1C1E',
    textMuted: 'rgba(60, 60, 67, 0.55)',
    border: 'rgba(0, 0, 0, 0.08)',
    inputBarBg: 'rgba(255, 255, 255, 0.96)',
    sendIconIdle: 'rgba(60, 60, 67, 0.35)',
    backPressed: 'rgba(0, 0, 0, 0.06)',
    shadow: '0px 2px 8px rgba(37,48,65,0.1)',
  },
}

export const useChatColors = (): ChatColors => chatColors[useTheme().mode]

/** The bubble's corner on the sender's side is sharp. */
export const bubbleGround = (colors: ChatColors, isMine: boolean): ViewStyle => ({
  maxWidth: '100%',
  paddingHorizontal: 14,
  paddingVertical: 9,
  borderRadius: 20,
  borderBottomRightRadius: isMine ? 4 : 20,
  borderBottomLeftRadius: isMine ? 20 : 4,
  backgroundColor: isMine ? colors.primary : colors.surfaceElevated,
  boxShadow: colors.shadow,
})
