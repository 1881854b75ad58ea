import { type FastifyRequest } from 'fastify'

import { type Db } from './database'
import { type Answer, type Routes } from './routes'
import { type ScheduledJob, type Service } from './service'
import { DAY } from './time'
import { rawText, read } from './validation'

export const idempotencyTables = `
  CREATE TABLE replies (         -- stored responses, for retries with the same idempotency key
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    call TEXT NOT NULL,          -- method, path and idempotency key
    answer TEXT NOT NULL,        -- JSON
    savedAt INTEGER NOT NULL,
    PRIMARY KEY (userId, call)
  );
`

/** Listings stay published this long, and their owners may resume an interrupted publication that late. */
const KEPT_FOR = 30 * DAY
/** For each user. The newest response is kept whatever its size. */
const MAX_BYTES = 200_000

export const deleteOldIdempotencyKeys: ScheduledJob = ({ db }, now) => {
  db.run('DELETE FROM replies WHERE savedAt <= ?', now - KEPT_FOR)
}

interface OneCall {
  /** Returns the stored response if the request was carried out before. */
  once: <Result>(work: () => Promise<Result>) => Promise<Result | Answer>
  /**
   * Stores the response in the transaction of the change. Of two equal requests, the later one fails here and is rolled
   * back.
   */
  keepAnswer: <Given extends Answer>(answer: Given) => Given
}

/** Requests with an idempotency key that are still in progress. */
const running = new Set<{ userId: number; call: string; request: FastifyRequest; result: Promise<unknown> }>()

const unnamed: OneCall = { once: work => work(), keepAnswer: answer => answer }

/** Carries out a request with an `Idempotency-Key` only once, however often the client retries it. */
export function idempotentCall(request: FastifyRequest, user: { id: number } | null, { db, clock }: Service): OneCall {
  const { method, url, headers } = request
  const name = headers['idempotency-key']
  if (!name || !user || method === 'GET') return unnamed
  const userId = user.id
  const call = `${method} ${url.split('?')[0]} ${String(name)}`
  const find = () => findAnswer(db, userId, call)
  return {
    once: async work => {
      const known = find()
      if (known) return known
      const run = { userId, call, request, result: work() }
      running.add(run)
      try {
        return await run.result
      } catch (error) {
        // The same request may have succeeded on another connection meanwhile.
        const done = find()
        if (!done) throw error
        return done
      } finally {
        running.delete(run)
      }
    },
    keepAnswer: answer => {
      db.insert('replies', { userId, call, answer: JSON.stringify(answer), savedAt: clock.now() })
      dropOldest(db, userId)
      return answer
    },
  }
}

function findAnswer(db: Db, userId: number, call: string): Answer | undefined {
  const sql = 'SELECT answer FROM replies WHERE userId = ? AND call = ?'
  const kept = db.one<{ answer: string }>(sql, userId, call)
  return kept && (JSON.parse(kept.answer) as Answer)
}

/** Returns the stored response to a change, for clients that lost it and don't want to send the change again. */
export const replyRoutes: Routes = (route, { db }) =>
  route.async('user', 'GET /api/mobile/v1/replies', async ({ user, query }) => {
    const { call } = read(query, { call: rawText() })
    // Waits for changes in progress, because null would mean that they never arrived.
    const same = [...running].filter(run => run.userId === user.id && run.call === call)
    // The client has given up on this upload. Its connection would block this response until it times out.
    for (const { request } of same) if (!request.raw.complete) request.raw.destroy()
    await Promise.allSettled(same.map(({ result }) => result))
    return { answer: findAnswer(db, user.id, call) ?? null }
  })

const dropOldest = (db: Db, userId: number) =>
  db.run(
    `DELETE FROM replies WHERE rowid IN (
       SELECT id FROM (
         SELECT rowid AS id, sum(octet_length(call) + octet_length(answer))
           OVER (ORDER BY rowid DESC ROWS BETWEEN UNBOUNDED PRECEDING AND 1 PRECEDING) AS newer
         FROM replies WHERE userId = ?)
       WHERE newer > ?)`,
    userId,
    MAX_BYTES,
  )
