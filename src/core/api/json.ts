import { type HttpResponse } from '@/platform/http'

export type JsonAnswer = { response: HttpResponse; data: unknown }

/** The body of a response; null when it is empty, no JSON, or can't be read. */
export async function readJson(response: HttpResponse): Promise<unknown> {
  try {
    return JSON.parse(await response.text())
  } catch {
    return null
  }
}
