export { fetchUploadResult, type UploadFields, uploadFile } from './uploadFile'
export { uploadPhoto, uriLooksHeic } from './uploadPhoto'
