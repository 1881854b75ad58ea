export { countryLabelInOwnLanguage, countryNameInPolish as countryLabelSortPl } from '../countryNames'
export * from './countries'
export * from './numbers'
