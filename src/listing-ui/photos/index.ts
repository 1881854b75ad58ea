export { addPreview, type NewPhoto, pickListingPhotos } from './pickListingPhotos'
