import { type Endpoint, request, type Request, type Result } from '../api'
import { type JsonRecord } from '../read'

/** The service offers every operation under both paths. */
export const PASSKEY = '/api/passkey'
export const MOBILE_PASSKEYS = '/api/mobile/v1/passkeys'

export const post = (path: string, body?: JsonRecord): Endpoint => ({ method: 'POST', path, body })

/** Tries the next endpoint after any failure. */
export const requestPasskeys = <Value>(addresses: readonly Endpoint[], call: Request<Value>): Promise<Result<Value>> =>
  request(addresses, { ...call, triesAllEndpoints: true, hasRetries: true, timeoutMs: 15_000 })
