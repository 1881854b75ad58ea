import { useEffect, useRef } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { showDialog } from '@/ui'
import { formatCount, wordFor } from './shared/formatCount'

/**
 * Tells an administrator that more listings wait than before. If another page is open, the message waits until the
 * return; listings that were counted during moderation aren't announced.
 */
export function useNewOfferNotice(count: number | undefined, isModerating: boolean) {
  const isFocused = useScreenFocus()
  const known = useRef<number>(undefined)
  useEffect(() => {
    if (count === undefined || !isFocused) return
    const isNews = !isModerating && known.current !== undefined && count > known.current
    known.current = count
    if (!isNews) return
    const verb = wordFor(count, 'czeka', 'czekają', 'czeka')
    const amount = formatCount(count, 'ogłoszenie', 'ogłoszenia', 'ogłoszeń')
    void showDialog({
      title: 'Nowe ogłoszenie do weryfikacji',
      text: `W panelu administratora ${verb} ${amount} do akceptacji.`,
    })
  }, [count, isFocused, isModerating])
}
