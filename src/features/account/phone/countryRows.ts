import {
  ALLOWED_PHONE_COUNTRIES,
  countryLabelInOwnLanguage,
  countryLabelSortPl,
  dialCodeFor,
  type PhoneCountry,
} from '@/core/phone'
import { comparePolish } from '@/domain/places'

export type CountryRow = { iso: PhoneCountry; dial: string; label: string }

const rows: readonly CountryRow[] = ALLOWED_PHONE_COUNTRIES.map(iso => ({
  iso,
  dial: dialCodeFor(iso),
  label: countryLabelInOwnLanguage(iso),
})).sort((a, b) => comparePolish(countryLabelSortPl(a.iso), countryLabelSortPl(b.iso)))

/** In Polish alphabetical order; found by the name in the country's own language, the code and the dial code. */
export function findCountries(query: string): readonly CountryRow[] {
  const wanted = query.trim().toLowerCase()
  return rows.filter(({ iso, dial, label }) => `${label} ${iso} +${dial}`.toLowerCase().includes(wanted))
}
