export { uploadFile, type UploadFields } from './uploadFile'
export { askForUpload, uploadPhoto, uriLooksHeic } from './uploadPhoto'
