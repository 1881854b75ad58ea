import { useEffect, useMemo, useState } from 'react'

import type * as Numbers from './numbers'
import { type PhoneText } from './texts'

type PhoneRules = typeof Numbers

let rules: PhoneRules | null = null

/** The rules for phone numbers, which are large; null when they can't be loaded now. */
export async function loadPhoneRules(): Promise<PhoneRules | null> {
  rules ??= await import('./numbers').catch(() => null)
  return rules
}

/** The same for a screen: null until they are there. */
export function usePhoneRules(isNeeded = true): PhoneRules | null {
  const [loaded, setLoaded] = useState(rules)
  useEffect(() => {
    if (isNeeded && !loaded) void loadPhoneRules().then(setLoaded)
  }, [isNeeded, loaded])
  return loaded
}

/** The country of a number; the fallback where it tells none, and until the rules are there. */
export function usePhoneCountry(phone: PhoneText, fallback: string): string {
  const known = usePhoneRules(Boolean(phone))
  return useMemo(
    () => (known?.normalizePhoneE164(phone) ? known.inferCountryFromPhone(phone) : fallback),
    [known, phone, fallback],
  )
}
