export { uploadFile, type UploadFields } from './uploadFile'
