import { type Clock } from './clock'
import { type Db } from './database'
import { type ScheduledJob } from './service'
import { iso } from './time'

export const outboxTables = `
  CREATE TABLE outbox (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    kind TEXT NOT NULL,          -- mail, sms, push
    recipient TEXT NOT NULL,     -- address or number; for a push the user's e-mail address
    subject TEXT,
    body TEXT NOT NULL,
    code TEXT,
    data TEXT,                   -- JSON of a push
    devices TEXT,                -- JSON list of the push tokens it goes to
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX outboxByRecipient ON outbox (recipient);
`

const KEPT_ITEMS = 5000

export const deleteOldOutboxItems: ScheduledJob = ({ db }) => {
  db.run('DELETE FROM outbox WHERE id <= (SELECT max(id) FROM outbox) - ?', KEPT_ITEMS)
}

/** Settings of a device: which news about favorites it gets. */
export type FavoriteNews = 'notifyPriceChange' | 'notifyStatusChange' | 'notifyNewSimilar'

/**
 * How a user is connected to a listing, the closest first. `match`: found by their radar, or similar to a favorite.
 */
const TIES = ['win', 'deal', 'bid', 'visit', 'heart', 'match'] as const
export type Tie = (typeof TIES)[number]

export interface Push {
  to: number
  /** The user who caused the push. Neither they nor users who have blocked them get it. */
  from?: number
  title: string
  body: string
  data: Record<string, string | number>
  /** Pushes about the same listing from one transaction are merged into one per user. */
  about?: { listingId: number | null; tie: Tie }
  /** The listing of a price or date proposal: devices can turn these off for favorites. */
  proposalOn?: number
  /** Sent only to devices with this setting. */
  favoriteNews?: FavoriteNews
}

type Device = Record<FavoriteNews | 'enabled' | 'notifyDealProposals', number> & { pushToken: string }

interface ListingPush {
  tie: Tie
  devices: string[]
  columns: { recipient: string; subject: string; body: string; data: Record<string, unknown> }
}

interface OutboxItem {
  id: number
  kind: 'mail' | 'sms' | 'push'
  to: string
  subject: string | null
  body: string
  code: string | null
  data: object | null
  devices: string[]
  createdAt: string
}

/** Mails, SMS and pushes. Nothing is really sent: they are stored for tests and printed to the console. */
export class Outbox {
  /** Pushes of the current transaction, by recipient and listing. */
  private readonly pending = new Map<string, ListingPush[]>()

  constructor(
    private readonly db: Db,
    private readonly clock: Clock,
    private readonly print: (line: string) => void,
    private readonly hasBlocked: (userId: number, otherId: number) => boolean,
  ) {
    db.onEnd = isKept => {
      const all = [...this.pending.values()]
      this.pending.clear()
      if (isKept) for (const pushes of all) this.addMerged(pushes)
    }
  }

  mail(to: string, subject: string, body: string, code?: string): void {
    this.add({ kind: 'mail', recipient: to, subject, body, code })
  }

  sms(to: string, body: string, code?: string): void {
    this.add({ kind: 'sms', recipient: to, body, code })
  }

  /** Returns false if nobody gets the push. */
  push(push: Push): boolean {
    const { to, from, title, body, data, about } = push
    if (to === from) return false
    if (from && this.hasBlocked(to, from)) return false
    const user = this.db.one<{ email: string }>('SELECT email FROM users WHERE id = ?', to)
    // Deleted accounts have no address.
    if (!user?.email) return false
    const devices = this.devicesFor(push)
    if (push.favoriteNews && devices.length === 0) return false
    const columns = { recipient: user.email, subject: title, body, data }
    if (about && this.db.isInTransaction) {
      const key = `${to} ${about.listingId}`
      if (!this.pending.has(key)) this.pending.set(key, [])
      this.pending.get(key)!.push({ tie: about.tie, devices, columns })
    } else this.add({ kind: 'push', ...columns, devices: JSON.stringify(devices) })
    return true
  }

  pushToAdmins(body: string, from?: number): void {
    for (const { id } of this.db.all<{ id: number }>("SELECT id FROM users WHERE role = 'ADMIN'"))
      this.push({ to: id, from, title: 'Brontavi', body, data: { kind: 'admin_attention', target: 'profil' } })
  }

  /** Newest first. */
  items(kind?: string, to?: string): OutboxItem[] {
    const rows = this.db.all<Record<string, string | null> & { id: number; createdAt: number }>(
      'SELECT * FROM outbox WHERE (?1 IS NULL OR kind = ?1) AND (?2 IS NULL OR recipient = ?2) ORDER BY id DESC LIMIT 500',
      kind ?? null,
      to ?? null,
    )
    return rows.map(({ recipient, data, devices, createdAt, ...row }) => ({
      ...(row as unknown as Pick<OutboxItem, 'id' | 'kind' | 'subject' | 'body' | 'code'>),
      to: recipient ?? '',
      data: data ? JSON.parse(data) : null,
      devices: devices ? JSON.parse(devices) : [],
      createdAt: iso(createdAt),
    }))
  }

  /** Each device gets one push. If the closest tie's push is turned off there, it gets the next one. */
  private addMerged(pushes: readonly ListingPush[]): void {
    const { devices, columns } = mergePushes(pushes)
    this.add({ kind: 'push', ...columns, devices: JSON.stringify(devices) })
    const others = pushes
      .map(each => ({ ...each, devices: each.devices.filter(device => !devices.includes(device)) }))
      .filter(each => each.devices.length > 0)
    if (others.length > 0) this.addMerged(others)
  }

  private devicesFor({ to, proposalOn, favoriteNews }: Push): string[] {
    const isFavorite =
      proposalOn !== undefined &&
      this.db.one('SELECT 1 FROM favorites WHERE userId = ? AND listingId = ?', to, proposalOn)
    return this.db
      .all<Device>('SELECT * FROM devices WHERE userId = ?', to)
      .filter(device => !(isFavorite && device.enabled && !device.notifyDealProposals))
      .filter(device => !favoriteNews || (device.enabled && device[favoriteNews]))
      .map(({ pushToken }) => pushToken)
  }

  private add(columns: {
    kind: OutboxItem['kind']
    recipient: string
    subject?: string
    body: string
    code?: string
    data?: Record<string, unknown>
    devices?: string
  }): void {
    this.db.insert('outbox', { ...columns, data: JSON.stringify(columns.data), createdAt: this.clock.now() })
    const subject = columns.subject ? `${columns.subject}: ` : ''
    // Control characters in user texts could forge log lines or control the terminal.
    this.print(`[${columns.kind}] ${columns.recipient} | ${subject}${columns.body}`.replace(/\p{Control}+/gu, ' '))
  }
}

/**
 * Merges pushes into that of the closest tie, or the latest of equal ones. Adds what happens to the user's bid or
 * visit.
 */
function mergePushes(pushes: readonly ListingPush[]): ListingPush {
  const [closest, ...others] = pushes.toReversed().sort((one, other) => TIES.indexOf(one.tie) - TIES.indexOf(other.tie))
  const besides = others.filter(({ tie }) => tie === 'bid' || tie === 'visit')
  const texts = new Set([closest!, ...besides].map(({ columns }) => columns.body))
  if (texts.size === 1) return closest!
  // The app hides pushes about the open chat, but not those that say more.
  const data = { ...closest!.columns.data, saysMore: true }
  return { ...closest!, columns: { ...closest!.columns, body: [...texts].join(' '), data } }
}
