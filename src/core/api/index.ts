export { API_URL } from '../serviceOrigin'
export { type Failure, type FailureKind, failureText, isLost, isUnanswered, type Result } from './failure'
export { onRefusedToken } from './refusedToken'
export { type Address, request, type Request } from './request'
