import { type Endpoint, request, type Request, type Result } from '../api'
import { type JsonRecord } from '../read'

/** The service offers every operation under both. */
export const PASSKEY = '/api/passkey'
export const MOBILE_PASSKEYS = '/api/mobile/v1/passkeys'

export const post = (path: string, body?: JsonRecord): Endpoint => ({ method: 'POST', path, body })

/** Whatever is wrong with one address, the next may do. */
export const requestPasskeys = <Value>(addresses: readonly Endpoint[], call: Request<Value>): Promise<Result<Value>> =>
  request(addresses, { ...call, triesAllEndpoints: true, hasRetries: true, timeoutMs: 15_000 })
