import CheckCircle from 'lucide-react-native/icons/circle-check'
import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { useState } from 'react'
import { View } from 'react-native'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { readId } from '@/core/read'
import { MAX_REPORT_DETAILS_LENGTH } from '@/domain/limits'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, showDialog, SideBySide, Text, TextField } from '@/ui'

import { CategoryRow } from './CategoryRow'
import { SafetySign } from './SafetySign'
import { explainReportFailure, REPORT_CATEGORIES, type ReportCategory, reportTarget, sendReport } from './sendReport'

type ReportSheetProps = {
  visible: boolean
  onClose: () => void
  targetType: 'offer' | 'user'
  /** 0 or undefined if the page doesn't know it. */
  targetId: number | null | undefined
  /** Shown below the title. */
  targetLabel?: string
}

/** Reports a listing or a user to the moderators. The form is empty each time it opens. */
export function ReportSheet({ visible, ...sheet }: ReportSheetProps) {
  return visible && <OpenSheet {...sheet} />
}

function OpenSheet({ onClose, targetType, targetId, targetLabel }: Omit<ReportSheetProps, 'visible'>) {
  const { t } = useI18n()
  const [category, setCategory] = useState<ReportCategory | null>(null)
  const [details, setDetails] = useState('')
  const [isSent, setIsSent] = useState(false)
  const { isBusy, run } = useTask(async () => {
    if (!category) return
    haptic('warning')
    const id = readId(targetId)
    if (!id) {
      return void showDialog({ title: t('report.missingTarget.title'), text: t('report.missingTarget.message') })
    }
    const result = await sendReport(reportTarget(targetType, id), category, details)
    haptic(result.ok ? 'success' : 'error')
    if (result.ok) setIsSent(true)
    else void showDialog(explainReportFailure(result))
  })
  if (isSent) {
    const thanks = t('report.successTitle')
    return (
      <Sheet
        isOpen
        onClose={onClose}
        title={thanks}
        header={<SafetySign icon={CheckCircle} color="success" title={thanks} />}
        isInset
        footer={<Button title={t('common.ok')} label={t('report.closeA11y')} onPress={onClose} />}
      >
        <Text align="center" color="textMuted">
          {t('report.successBody')}
        </Text>
      </Sheet>
    )
  }
  const headline = t(targetType === 'offer' ? 'report.headlineOffer' : 'report.headlineUser')
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={headline}
      header={<SafetySign icon={TriangleAlert} title={headline} subtitle={targetLabel} />}
      isInset
      footer={
        <SideBySide>
          <Button title={t('common.cancel')} kind="quiet" onPress={onClose} />
          <Button
            title={t('report.title')}
            label={t('report.submit')}
            color="danger"
            disabled={!category}
            isBusy={isBusy}
            onPress={run}
          />
        </SideBySide>
      }
    >
      <Text variant="overline">{t('report.pickReason')}</Text>
      <View role="radiogroup" aria-label={t('report.pickReason')} style={{ gap: 8 }}>
        {REPORT_CATEGORIES.map(name => (
          <CategoryRow key={name} category={name} isChosen={name === category} onChoose={setCategory} />
        ))}
      </View>
      <TextField
        label={t('report.detailsLabel')}
        placeholder={t('report.detailsPlaceholder')}
        value={details}
        onChangeText={text => setDetails(text.slice(0, MAX_REPORT_DETAILS_LENGTH))}
        maxLength={MAX_REPORT_DETAILS_LENGTH}
        hasCounter
        multiline
        rows={3}
      />
    </Sheet>
  )
}
