export { countryLabelInOwnLanguage, countryNameInPolish as countryLabelSortPl } from '../countryNames'
export * from './countries'
export { loadPhoneRules, usePhoneCountry, usePhoneRules } from './rules'
export { digitsOf, extractRawPhoneFromApi, formatNationalAsYouType, NO_PHONE, userHasDialablePhone } from './texts'
