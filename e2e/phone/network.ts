/**
 * Passes requests on to the local service and counts those in flight, so that `isQuiet` tells when
 * none is left. An error status is reported but still returned as an answer, while a request
 * without an answer is reported and rejects.
 */
export type Sending = { method?: string; headers?: Record<string, string>; body?: BodyInit }
export type Answer = { status: number; headers: Record<string, string>; body: Buffer }

/** Sends every request to the local service, whatever its host. Failed requests are reported as faults. */
export function connect(service: string, addFault: (fault: string) => void) {
  let open = 0

  async function send(url: string, { method = 'GET', headers, body }: Sending): Promise<Answer> {
    // A URL that can't be parsed throws here, before the request is counted.
    const { pathname, search } = new URL(url)
    open += 1
    try {
      const response = await fetch(service + pathname + search, { method, headers, body })
      const answer = Buffer.from(await response.arrayBuffer())
      if (!response.ok) addFault(`${method} ${url} got ${response.status}: ${answer.toString()}`)
      return { status: response.status, headers: Object.fromEntries(response.headers), body: answer }
    } catch (error) {
      addFault(`${method} ${url} got no answer: ${String(error)}`)
      throw error
    } finally {
      open -= 1
    }
  }

  return { send, isQuiet: () => open === 0 }
}

export type Network = ReturnType<typeof connect>
