export { AdminNativeImportScreen } from './portalImport/AdminNativeImportScreen'
export { EditOfferScreen } from './editor/EditOfferScreen'
export { OfferCommentsScreen } from './notes/OfferCommentsScreen'
