import CircleAlert from 'lucide-react-native/icons/circle-alert'
import Hourglass from 'lucide-react-native/icons/hourglass'
import Shield from 'lucide-react-native/icons/shield'
import ShieldCheck from 'lucide-react-native/icons/shield-check'

import { t, type TextKey } from '@/core/i18n'
import { type LegalVerificationStatus, type LegalVerificationView } from '@/domain/verification'
import { type IconGlyph, withAlpha } from '@/ui'

type Look = { accent: string; icon: IconGlyph; callToAction: TextKey | null; lightBorder: number }

const looks: Record<LegalVerificationStatus, Look> = {
  VERIFIED: { accent: '#10b981', icon: ShieldCheck, callToAction: null, lightBorder: 0.35 },
  PENDING: { accent: '#f59e0b', icon: Hourglass, callToAction: 'offer.verification.card.edit', lightBorder: 0.35 },
  REJECTED: {
    accent: '#ef4444',
    icon: CircleAlert,
    callToAction: 'offer.verification.card.correct',
    lightBorder: 0.35,
  },
  NONE: { accent: '#007AFF', icon: Shield, callToAction: 'offer.verification.card.request', lightBorder: 0.3 },
}

export function getPaletteFor(status: LegalVerificationStatus, isDark: boolean) {
  const { lightBorder, ...look } = looks[status]
  return {
    ...look,
    iconBackground: withAlpha(look.accent, isDark ? 0.18 : 0.12),
    border: withAlpha(look.accent, isDark ? 0.45 : lightBorder),
    background: withAlpha(look.accent, isDark ? 0.08 : 0.05),
  }
}

/** Explains the status to the owner. The dates are formatted, or null if unknown. */
export function getOwnerHelperText(
  { status, reviewedByName }: LegalVerificationView,
  submittedOn: string | null,
  reviewedOn: string | null,
): string {
  switch (status) {
    case 'VERIFIED': {
      if (!reviewedOn) return t('offer.verification.card.approved')
      const approved = t('offer.verification.card.approvedOn', { date: reviewedOn })
      return reviewedByName ? `${approved} · ${reviewedByName}` : approved
    }
    case 'PENDING':
      return submittedOn
        ? t('offer.verification.card.pendingSince', { date: submittedOn })
        : t('offer.verification.card.pending')
    case 'REJECTED':
      return t('offer.verification.card.rejected')
    case 'NONE':
      return t('offer.verification.card.none')
  }
}
