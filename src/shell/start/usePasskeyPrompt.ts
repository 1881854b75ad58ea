import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useTask } from '@/core/hooks'
import { shouldAutoPromptPasskeyOnLaunch } from '@/core/passkeys'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'

const AUTO_START_MS = 500
/** The prompt has faded by then. */
const PASSWORD_DELAY_MS = 220

export type PasskeyPromptProps = {
  /** No prompt is shown until this is true. */
  ready: boolean
  onUsePassword: (email: string) => void
}

export function usePasskeyPrompt({ ready, onUsePassword }: PasskeyPromptProps) {
  const token = useAuthStore(state => state.token)
  const loginWithPasskey = useAuthStore(state => state.loginWithPasskey)
  const [isVisible, setIsVisible] = useState(false)
  const [email, setEmail] = useState('')
  const hasAutoStarted = useRef(false)
  const hasChosenPassword = useRef(false)
  /** False once the user has closed the prompt, which stops a running sign-in. */
  const isWanted = useRef(false)
  const isOpen = isVisible && !token

  useEffect(() => {
    if (!ready || token) return
    let isCurrent = true
    void shouldAutoPromptPasskeyOnLaunch().then(({ shouldPrompt, email }) => {
      if (!isCurrent || !shouldPrompt || hasChosenPassword.current) return
      setEmail(email)
      setIsVisible(true)
    })
    return () => void (isCurrent = false)
  }, [ready, token])

  const { isBusy, run: signIn } = useTask(async () => {
    haptic('medium')
    isWanted.current = true
    if (!(await loginWithPasskey(email || null, () => isWanted.current))) return
    haptic('success')
    setIsVisible(false)
  })

  const autoStart = useEffectEvent(signIn)
  useEffect(() => {
    if (!isOpen || hasAutoStarted.current) return
    hasAutoStarted.current = true
    const timer = setTimeout(autoStart, AUTO_START_MS)
    return () => clearTimeout(timer)
  }, [isOpen])

  const close = () => {
    isWanted.current = false
    setIsVisible(false)
  }
  return {
    isOpen,
    email,
    isBusy,
    signIn,
    close,
    choosePassword: () => {
      hasChosenPassword.current = true
      haptic('selection')
      close()
      setTimeout(() => onUsePassword(email), PASSWORD_DELAY_MS)
    },
  }
}
