import House from 'lucide-react-native/icons/house'
import Mail from 'lucide-react-native/icons/mail'
import UserRound from 'lucide-react-native/icons/user-round'
import { memo, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { navigate } from '@/core/navigation'
import { BRONTAVI_CONTACT_EMAIL, mailtoBrontaviSubject } from '@/core/support'
import { browserTabs } from '@/platform/browserTabs'
import { links } from '@/platform/links'
import { Button, Card, Pill, Text, TextField, Touchable, withHaptic } from '@/ui'

import { formatWarsawDate } from '../shared/warsawDate'
import { type AdminUser, readAdminUser } from '../users/adminUser'
import { categoryLook, type ContentReport, nameOfTarget } from './contentReport'
import {
  changeReport,
  MAX_NOTE,
  rejectReportedOffer,
  type ReportAction,
  toggleReport,
  useReportWork,
  writeMail,
  writeNote,
} from './reportActions'

const statuses: Record<string, string> = {
  PENDING: 'Oczekuje',
  IN_REVIEW: 'W toku',
  ACTIONED: 'Podjęto działanie',
  DISMISSED: 'Odrzucone',
}

type ReportCardProps = {
  report: ContentReport
  /** No administrator has taken up the report yet. */
  isNew: boolean
  onShowUser: (user: AdminUser | null) => void
}

export const ReportCard = memo(function ReportCard(props: ReportCardProps) {
  const { report } = props
  const { id, category, createdAt, offer, author, reporter, reason, status } = report
  const isOpen = useReportWork(({ openId }) => openId === id)
  const { title, color } = categoryLook(category)
  const state = statuses[status]
  return (
    <Card style={styles.card}>
      <Touchable aria-expanded={isOpen} onPress={() => toggleReport(id)} pressedScale={0.99} style={styles.summary}>
        <View style={styles.row}>
          <Pill title={title} color={color} />
          <Text variant="caption">{formatWarsawDate(createdAt, 'DD.MM, HH:mm') ?? createdAt}</Text>
        </View>
        <Text variant="strong">{(report.isAboutOffer ? offer?.title : author.name) || nameOfTarget(report)}</Text>
        <Text variant="caption" numberOfLines={2}>
          {describeTarget(report)}
        </Text>
        <Text variant="caption">{`Zgłosił: ${reporter.name || reporter.email || `#${reporter.id ?? '?'}`}`}</Text>
        {reason !== '' && (
          <Text variant="label" numberOfLines={isOpen ? undefined : 2} style={styles.reason}>
            {`„${reason}”`}
          </Text>
        )}
        {state !== undefined && <Pill title={state} />}
      </Touchable>
      {isOpen && <Work {...props} />}
    </Card>
  )
})

function describeTarget({ isAboutOffer, offer, author }: ContentReport): string {
  if (!isAboutOffer) return author.email || '—'
  const owner = author.name || author.email || '—'
  return `${offer?.street || '—'} · status ${offer?.status || '?'} · właściciel: ${owner}`
}

function Work({ report, isNew, onShowUser }: ReportCardProps) {
  const { id, note, isAboutOffer, offer, author, reporter } = report
  const written = useReportWork(({ notes }) => notes[id])
  const busy = useReportWork(work => work.busy)
  const target = nameOfTarget(report)
  const isUnsaved = written !== undefined && written !== (note ?? '')
  const stateOf = (action: ReportAction) => ({
    isBusy: busy?.id === id && busy.action === action,
    disabled: busy !== null,
  })
  useEffect(() => (isUnsaved ? browserTabs.warnBeforeUnload() : undefined), [isUnsaved])
  return (
    <View style={styles.work}>
      {isAboutOffer && offer && (
        <Button
          title="Zobacz ofertę"
          icon={House}
          kind="soft"
          onPress={withHaptic('selection', () => navigate('OfferDetail', { id: offer.id }))}
        />
      )}
      {!isAboutOffer && author.id !== null && (
        <Button
          title="Zobacz użytkownika"
          icon={UserRound}
          kind="soft"
          onPress={() => onShowUser(readAdminUser(author))}
        />
      )}
      {note && <Text variant="caption">{`Notatka: ${note}`}</Text>}
      <TextField
        label="Notatka wewnętrzna / odpowiedź"
        placeholder="Co zrobiłeś, co napisałeś do stron…"
        value={written ?? note ?? ''}
        onChangeText={text => writeNote(id, text)}
        maxLength={MAX_NOTE}
        multiline
        rows={3}
      />
      {isNew && (
        <Button
          title="Weź w toku"
          kind="soft"
          color="info"
          {...stateOf('IN_REVIEW')}
          onPress={() => void changeReport(report, 'IN_REVIEW')}
        />
      )}
      <Button
        title="Do zgłaszającego"
        icon={Mail}
        kind="quiet"
        size="small"
        onPress={() => void writeMail(reporter.email, `Brontavi — Twoje zgłoszenie (${target})`)}
      />
      {author.email !== '' && (
        <Button
          title="Do autora"
          icon={Mail}
          kind="quiet"
          size="small"
          onPress={() => void writeMail(author.email, `Brontavi — zgłoszenie dotyczące ${target}`)}
        />
      )}
      {isAboutOffer && offer && (
        <Button
          title="Odrzuć ofertę"
          kind="soft"
          color="danger"
          {...stateOf('REJECT_OFFER')}
          onPress={() => void rejectReportedOffer(report, offer)}
        />
      )}
      <Button
        title="Zamknij — podjęto działanie"
        kind="soft"
        color="success"
        {...stateOf('ACTIONED')}
        onPress={() => void changeReport(report, 'ACTIONED')}
      />
      <Button
        title="Odrzuć zgłoszenie"
        kind="quiet"
        {...stateOf('DISMISSED')}
        onPress={() => void changeReport(report, 'DISMISSED')}
      />
      <Button
        title={`Skopiuj kontekst na ${BRONTAVI_CONTACT_EMAIL}`}
        kind="plain"
        size="small"
        onPress={() => void links.open(mailtoBrontaviSubject(`Moderacja UGC — zgłoszenie #${id}`))}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: 14, marginBottom: 12 },
  summary: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  reason: { fontStyle: 'italic' },
  work: { gap: 10 },
})
