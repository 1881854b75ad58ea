/*
 * Holds the state of the phone form and saves its number. The country and digits are turned into
 * one international number, which is judged locally first and looked up at the service only if
 * nothing was found. Saving repeats these judgements as dialogs, stores the number if it changed,
 * closes the sheet and opens the SMS verification.
 */
import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { navigate } from '@/core/navigation'
import { formatNationalAsYouType, getDeviceRegionCountry, type PhoneCountry, usePhoneRules } from '@/core/phone'
import { type AuthState } from '@/core/session'
import { type User } from '@/core/user'
import { haptic } from '@/platform/haptics'

import { showNotice } from '../showNotice'
import { useAvailability } from '../useAvailability'
import { type Candidacy } from './AvailabilityNote'
import { changeAccount } from './changeAccount'

/** Lets the sheet close before the next page opens. */
const NEXT_PAGE_DELAY_MS = 280

/** Saves a new number, then opens its verification by SMS. */
export function useEditPhone(user: User, onClose: () => void) {
  const rules = usePhoneRules()
  // Null until the first edit. Until then the fields follow the stored number, which can be parsed
  // only once the phone rules are there.
  const [typed, setTyped] = useState<{ iso: PhoneCountry; nationalDigits: string } | null>(null)
  const saved = rules?.parseStoredPhoneToLine(user.phone, getDeviceRegionCountry())
  const { iso, nationalDigits: digits } = typed ?? saved ?? { iso: getDeviceRegionCountry(), nationalDigits: '' }
  const write = (iso: PhoneCountry, text: string) => setTyped({ iso, nationalDigits: formatNationalAsYouType(text) })

  const number = rules?.buildE164FromNational(iso, digits)
  // Without the Boolean test, a missing number would equal a missing stored one, and an empty form
  // would pass as unchanged.
  const isSame = Boolean(number) && number === rules?.normalizePhoneE164(user.phone)
  // The order matters: an empty field is "idle", not "invalid", and nothing is judged before the
  // rules are there. Undefined means that the service has to be asked.
  const judgement = !digits || !rules ? 'idle' : !number ? 'invalid' : isSame ? 'same' : undefined
  const availability = useAvailability('phone', (!judgement && number) || null, { pauseMs: 500, isEager: true })
  const status: Candidacy = judgement ?? availability

  const { isBusy, run } = useTask(async isCurrent => {
    haptic('medium')
    if (!rules) return showNotice('account.saveFailedTitle', 'account.offline')
    if (!number) return showNotice('account.phone.settledTitle', 'account.phone.incomplete')
    if (status === 'taken') return showNotice('account.phone.takenTitle', 'account.phone.chooseAnother')
    if (status === 'loading') return showNotice('account.phone.waitTitle', 'account.phone.wait')
    const save = ({ updateProfileBasics }: AuthState) => updateProfileBasics({ phone: number })
    // An unchanged number needs no request and goes straight on to its verification. For a changed
    // one, changeAccount has already shown any error.
    if (isSame) haptic('success')
    else if (!(await changeAccount('account.saveFailedTitle', save))) return
    if (!isCurrent()) return
    onClose()
    setTimeout(() => navigate('SmsVerification'), NEXT_PAGE_DELAY_MS)
  })

  return {
    iso,
    digits,
    status,
    // The digits stay when the country changes, but the number is built and judged again for the
    // new one.
    setCountry: (country: PhoneCountry) => write(country, digits),
    setDigits: (text: string) => write(iso, text),
    isSaving: isBusy,
    save: run,
  }
}
