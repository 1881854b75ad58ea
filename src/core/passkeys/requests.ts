import { type Address, request, type Request, type Result } from '../api'
import { type JsonRecord } from '../read'

/** The service offers every operation under both. */
export const PASSKEY = '/api/passkey'
export const MOBILE_PASSKEYS = '/api/mobile/v1/passkeys'

export const post = (path: string, body?: JsonRecord): Address => ({ method: 'POST', path, body })

/** Whatever is wrong with one address, the next may do. */
export const askForPasskeys = <Value>(addresses: readonly Address[], call: Request<Value>): Promise<Result<Value>> =>
  request(addresses, { ...call, triesAll: true, isPatient: true, timeoutMs: 15_000 })
