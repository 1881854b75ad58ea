export { uploadFile, type UploadFields } from './uploadFile'
export { uploadPhoto } from './uploadPhoto'
