export { API_URL } from '../serviceOrigin'
export {
  callFirstKnown,
  callService,
  type Candidate,
  isUnknownPath,
  type ServiceCall,
  tokenHeaders,
} from './callService'
export { type JsonAnswer, readJson } from './json'
export { mobileFetch, mobileFetchJson, type MobileRequest } from './mobileFetch'
export { type Failure, type FailureKind, failureText, type Result } from './failure'
export { request, type Request } from './request'
