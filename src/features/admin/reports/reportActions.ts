import { create } from 'zustand'

import { type Failure, type Result } from '@/core/api'
import { userQueryCache } from '@/core/query'
import { onUserChange } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { links } from '@/platform/links'
import { showDialog } from '@/ui'

import { findLosses, sendListingDecision } from '../listings/decisions'
import { confirmChange } from '../shared/confirmChange'
import { showFailure } from '../shared/showFailure'
import { sendDecision, submitDecision } from '../shared/submitDecision'
import { type ContentReport, type ReportedOffer } from './contentReport'

export const REPORTS_KEY = 'admin-reports'
export const REPORTS_PATH = '/api/mobile/v1/admin/reports'

export const MAX_NOTE = 2000

type ReportWork = {
  /** The report whose card is open. */
  openId: string | null
  /** Unsaved notes of the administrator, by report id. */
  notes: Readonly<Record<string, string>>
  /** The running action. Only one report is changed at a time. */
  busy: { id: string; action: ReportAction } | null
}

type ReportStatus = 'IN_REVIEW' | 'ACTIONED' | 'DISMISSED'
export type ReportAction = ReportStatus | 'REJECT_OFFER'

const nothing: ReportWork = { openId: null, notes: {}, busy: null }

export const useReportWork = create<ReportWork>()(() => nothing)
onUserChange(() => useReportWork.setState(nothing))

export function toggleReport(id: string) {
  haptic('selection')
  useReportWork.setState(({ openId }) => ({ openId: openId === id ? null : id }))
}

export const writeNote = (id: string, text: string) =>
  useReportWork.setState(({ notes }) => ({ notes: { ...notes, [id]: text.slice(0, MAX_NOTE) } }))

const fixedReasons: Partial<Record<number, string>> = {
  401: 'Sesja wygasła — zaloguj się ponownie.',
  403: 'Brak uprawnień administratora.',
}

const reasonOf = ({ kind, status, text }: Failure, changing: boolean) => {
  if (kind === 'offline' || kind === 'timeout') return 'Brak połączenia z serwerem.'
  return fixedReasons[status] ?? (changing && status === 404 ? 'Zgłoszenie nie istnieje.' : text)
}

export const describeReportFailure = (failure: Failure) => reasonOf(failure, false) ?? 'Nie udało się pobrać zgłoszeń.'

async function setStatus({ id, note, status: seenStatus }: ContentReport, status: ReportStatus): Promise<Result> {
  const sent = useReportWork.getState().notes[id]
  const path = `${REPORTS_PATH}/${encodeURIComponent(id)}`
  const body = { status, seenStatus, adminNote: sent ?? note }
  const answer = await submitDecision(REPORTS_KEY, () => sendDecision(path, { method: 'PATCH', body }))
  if (!answer.ok) {
    haptic('error')
    showFailure({ text: reasonOf(answer, true) }, 'Nie udało się zapisać.')
    return answer
  }
  useReportWork.setState(({ notes: { [id]: saved, ...notes }, openId }) => ({
    // Keeps a note that was edited during the request.
    notes: saved === undefined || saved === sent ? notes : { ...notes, [id]: saved },
    openId: openId === id ? null : openId,
  }))
  return answer
}

async function workOn({ id }: ContentReport, action: ReportAction, work: () => Promise<unknown>) {
  if (useReportWork.getState().busy) return
  useReportWork.setState({ busy: { id, action } })
  await work()
  useReportWork.setState({ busy: null })
}

export const changeReport = (report: ContentReport, status: ReportStatus) =>
  workOn(report, status, () => setStatus(report, status))

/** Takes the listing off the market, and closes the report with it. */
export async function rejectReportedOffer(report: ContentReport, { id: offerId, status }: ReportedOffer) {
  const failed = 'Nie udało się odrzucić oferty.'
  await workOn(report, 'REJECT_OFFER', async () => {
    const losses = await findLosses(offerId, status === 'OFF_MARKET')
    if (losses === null) return showFailure({}, failed)
    const ends = losses && ` Razem z nią przepadną: ${losses}.`
    const text = `Oferta #${offerId} zostanie oznaczona jako REJECTED.${ends} Kontynuować?`
    if (!(await confirmChange('Odrzucić ofertę?', text, 'Odrzuć ofertę'))) return
    const seen = { reportId: report.id, seenReportStatus: report.status }
    const rejected = await sendListingDecision(offerId, 'REJECTED', seen)
    if (rejected?.ok) return void (await setStatus(report, 'ACTIONED'))
    showFailure(rejected ?? {}, failed)
    // A colleague may have closed the report.
    void userQueryCache(REPORTS_KEY).invalidate()
  })
}

export async function writeMail(address: string, subject: string) {
  if (!address) {
    return void showDialog({ title: 'Brak e-maila', text: 'Ten użytkownik nie ma adresu e-mail w bazie.' })
  }
  const isOpen = await links.open(`mailto:${encodeURIComponent(address)}?subject=${encodeURIComponent(subject)}`)
  if (!isOpen) void showDialog({ title: 'Błąd', text: 'Nie udało się otworzyć klienta poczty.' })
}
