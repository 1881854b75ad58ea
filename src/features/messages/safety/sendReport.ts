import { type Failure, failureText, request, type Result } from '@/core/api'
import { memberKey, t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { BRONTAVI_CONTACT_EMAIL } from '@/core/support'

export const REPORT_CATEGORIES = ['SPAM', 'SCAM', 'HARASSMENT', 'ILLEGAL_CONTENT', 'MISLEADING_OFFER', 'OTHER'] as const

export type ReportCategory = (typeof REPORT_CATEGORIES)[number]

type ReportTarget =
  { targetType: 'OFFER'; targetId: string } | { targetType: 'USER'; reportedUserId: number; targetUserId: number }

type ReportRequest = ReportTarget & { category: ReportCategory; reason?: string; reasonText?: string }

export const reportTarget = (type: 'offer' | 'user', id: number): ReportTarget =>
  type === 'offer'
    ? { targetType: 'OFFER', targetId: String(id) }
    : { targetType: 'USER', reportedUserId: id, targetUserId: id }

export function sendReport(target: ReportTarget, category: ReportCategory, details: string): Promise<Result> {
  const reason = details.trim() || undefined
  const body: ReportRequest = { ...target, category, reason, reasonText: reason }
  return request('/api/mobile/v1/reports', { method: 'POST', token: currentSession()?.token, body })
}

/** Title and text of the dialog for a report that couldn't be sent. */
export function explainReportFailure(failure: Failure): { title: string; text: string } {
  const code = failure.code ?? (failure.kind === 'signedOut' ? 'MISSING_AUTH' : '')
  const title = memberKey('report.errors', `${code}.title`)
  const text = memberKey('report.errors', `${code}.message`)
  if (title && text) return { title: t(title), text: t(text) }
  const unknown = t('report.errors.default.message', { email: BRONTAVI_CONTACT_EMAIL })
  return { title: t('report.submitFailed'), text: failureText(failure, unknown) }
}
