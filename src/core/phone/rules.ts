import { useEffect, useMemo, useState } from 'react'

import type * as Numbers from './numbers'
import { type PhoneText } from './texts'

type PhoneRules = typeof Numbers

let rules: PhoneRules | null = null

/** Loads the rules for phone numbers, which are large. Null if that fails. */
export async function loadPhoneRules(): Promise<PhoneRules | null> {
  rules ??= await import('./numbers').catch(() => null)
  return rules
}

/** `loadPhoneRules` as a hook. Null until the rules have loaded. */
export function usePhoneRules(isNeeded = true): PhoneRules | null {
  const [loaded, setLoaded] = useState(rules)
  useEffect(() => {
    if (isNeeded && !loaded) void loadPhoneRules().then(setLoaded)
  }, [isNeeded, loaded])
  return loaded
}

/** The country of a number. `fallback` if the number is invalid, or the rules haven't loaded yet. */
export function usePhoneCountry(phone: PhoneText, fallback: string): string {
  const known = usePhoneRules(Boolean(phone))
  return useMemo(
    () => (known?.normalizePhoneE164(phone) ? known.inferCountryFromPhone(phone) : fallback),
    [known, phone, fallback],
  )
}
