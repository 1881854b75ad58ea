/*
 * Carries the app's requests over the shared network and answers with events that begin with the
 * request's id. On Android the app chooses that id; on iOS it is counted up here from 1.
 */
import { type Platform } from './nativeSource'
import { type Network, type Sending } from './network'

type Data = { string?: string }
type Query = { method: string; url: string; headers: Record<string, string>; data: Data; responseType: string }

/** The native half of `XMLHttpRequest`, whose interface differs between Android and iOS. */
export function makeNetworking(platform: Platform, network: Network, emit: (event: string, body: unknown) => void) {
  let lastId = 0

  async function request(id: number, url: string, sending: Sending, responseType: string) {
    // A failure becomes `null`, so the app still gets the completing event, with an error text in
    // place of `null`.
    const answer = await network.send(url, sending).catch(() => null)
    if (answer) {
      emit('didReceiveNetworkResponse', [id, answer.status, answer.headers, url])
      emit('didReceiveNetworkData', [id, answer.body.toString(responseType === 'text' ? 'utf8' : 'base64')])
    }
    emit('didCompleteNetworkResponse', [id, answer ? null : 'No answer', false])
  }

  const android = (method: string, url: string, id: number, headers: [string, string][], data: Data, type: string) =>
    void request(id, url, { method, headers: Object.fromEntries(headers), body: data.string }, type)

  const ios = ({ url, method, headers, data, responseType }: Query, onStart: (id: number) => void) => {
    lastId += 1
    // The app learns the id before any event carries it.
    onStart(lastId)
    void request(lastId, url, { method, headers, body: data.string }, responseType)
  }

  return { sendRequest: platform === 'ios' ? ios : android }
}
