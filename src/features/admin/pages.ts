export { AdminRidUrudScreen } from './aggregatorImport/AdminRidUrudScreen'
