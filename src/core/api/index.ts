export { API_URL } from '../serviceOrigin'
export {
  type Failure,
  type FailureKind,
  failureText,
  isNetworkFailure,
  isUnanswered,
  mayHaveSucceeded,
  type Result,
} from './failure'
export { recordToken } from './latestToken'
export { type Endpoint, request, type Request } from './request'
export { emitUnauthorized, onUnauthorized } from './unauthorized'
