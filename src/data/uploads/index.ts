export { fetchUploadResult, uploadFile, type UploadFields } from './uploadFile'
export { uploadPhoto, uriLooksHeic } from './uploadPhoto'
