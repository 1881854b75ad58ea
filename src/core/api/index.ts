export {
  API_URL,
  callFirstKnown,
  callService,
  type Candidate,
  isUnknownPath,
  type ServiceCall,
  tokenHeaders,
} from './callService'
export { type JsonAnswer, readJson } from './json'
export { mobileFetch, mobileFetchJson, type MobileRequest } from './mobileFetch'
