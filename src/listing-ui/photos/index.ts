export { makePreview, pickListingPhotos } from './pickListingPhotos'
