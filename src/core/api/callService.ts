import { http } from '@/platform/http'

import { API_URL } from '../serviceOrigin'
import { type JsonAnswer, readJson } from './json'

export type ServiceCall = {
  method?: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE'
  /** Of the signed-in user; without one the call is a guest's. */
  token?: string | null
  headers?: Record<string, string>
  /** Sent as JSON. */
  body?: unknown
  signal?: AbortSignal
}

/** One plain request: no time-out, no second attempt. An answer of any status is an answer; throws when none comes. */
export async function callService(path: string, call: ServiceCall = {}): Promise<JsonAnswer> {
  const { method, token, headers, body, signal } = call
  const response = await http.fetch(API_URL + path, {
    method,
    headers: {
      ...(body !== undefined && { 'Content-Type': 'application/json' }),
      ...(token && { Authorization: `Bearer ${token}` }),
      ...headers,
    },
    body: body === undefined ? undefined : JSON.stringify(body),
    signal,
  })
  return { response, data: await readJson(response) }
}

export type Candidate = ServiceCall & { path: string }

export const isUnknownPath = ({ response }: JsonAnswer) => response.status === 404 || response.status === 405

/**
 * For an operation that services offer under different paths: only an unknown path leads on to the next candidate.
 * `common` holds for all of them. Gives the last answer.
 */
export async function callFirstKnown(
  [{ path, ...call }, next, ...others]: readonly [Candidate, ...Candidate[]],
  common: ServiceCall = {},
): Promise<JsonAnswer> {
  const answer = await callService(path, { ...common, ...call })
  return next && isUnknownPath(answer) ? callFirstKnown([next, ...others], common) : answer
}

/** Some operations look for the token under other names too. */
export const tokenHeaders = (token: string) => ({
  Authorization: `Bearer ${token}`,
  'x-access-token': token,
  'auth-token': token,
})
