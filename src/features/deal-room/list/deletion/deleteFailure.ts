import { type Failure } from '@/core/api'
import { t } from '@/core/i18n'

const TAG = /<[^>]{1,8}>/
const PAGE = /^<|<!doctype|<(html|body)[\s>]/i
const LONGEST_SENTENCE = 220
const LONGEST_PLAIN_ANSWER = 399

/** Why the service didn't delete a deal: in its own words, unless they hold markup, else by the status. */
export function humanizeDealDeleteFailure({ status, text, data }: Failure): string {
  if (text && !TAG.test(text)) return text.length > LONGEST_SENTENCE ? `${text.slice(0, LONGEST_SENTENCE - 3)}…` : text
  // Set if the response isn't JSON.
  const answer = typeof data === 'string' ? data : undefined
  if (answer && answer.length <= LONGEST_PLAIN_ANSWER && !answer.includes('<')) return answer
  return t(`dealroom.list.deleteRefused.${reasonOf(status, answer)}`, { status })
}

function reasonOf(status: number, answer: string | undefined) {
  if (status === 404 && answer === '') return 'notFoundEmpty'
  if (status === 404 && answer !== undefined && PAGE.test(answer)) return 'notFoundPage'
  return status >= 500 ? 'serverError' : (reasons[status] ?? 'other')
}

const reasons: Record<number, 'signedOut' | 'forbidden' | 'notFound' | 'notSupported'> = {
  401: 'signedOut',
  403: 'forbidden',
  404: 'notFound',
  405: 'notSupported',
}
