import SquareArrowOutUpRight from 'lucide-react-native/icons/square-arrow-out-up-right'
import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { type TextKey, useI18n } from '@/core/i18n'
import { links } from '@/platform/links'
import { Card, Icon, Pill, Spinner, Text, type Theme, Touchable, useStyles } from '@/ui'

import { type OfferPrivateNote } from './privateNote'

const texts = 'offer.note.import'

/** The source of an imported listing, and what it said there. */
export function ImportData({ note, isLoading }: { note: OfferPrivateNote | undefined; isLoading: boolean }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <Card style={styles.card}>
      <Text variant="heading">{t(`${texts}.title`)}</Text>
      {isLoading ? <Spinner label={t('common.loading')} /> : <Details note={note} />}
    </Card>
  )
}

function Details({ note }: { note: OfferPrivateNote | undefined }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { title, floor, contact, description } = note?.original ?? {}
  const checkedAt = note?.checkedAt ? formatDate(note.checkedAt, 'dayAndTime', 'pl') : null
  return (
    <>
      <View style={styles.pills}>
        <Pill title={t(`${texts}.source`, { name: note?.source || t(`${texts}.noSource`) })} color="info" />
        <LinkState isActive={note?.isSourceActive ?? null} />
      </View>
      {note?.sourceUrl ? <SourceLink url={note.sourceUrl} /> : <Text variant="caption">{t(`${texts}.noLink`)}</Text>}
      {note?.sourceId && <Fact name={`${texts}.id`} value={note.sourceId} />}
      {title && <Fact name={`${texts}.originalTitle`} value={title} />}
      {floor !== null && floor !== undefined && (
        <Fact name={`${texts}.floor`} value={floor === 0 ? t(`${texts}.groundFloor`) : String(floor)} />
      )}
      {contact && (
        <View style={styles.box}>
          <Text variant="label">{t(`${texts}.contact`)}</Text>
          <Fact name={`${texts}.person`} value={contact.name || '—'} />
          <Fact name={`${texts}.phone`} value={contact.phone || '—'} />
          <Fact name={`${texts}.address`} value={contact.address || '—'} />
        </View>
      )}
      {description ? (
        <View style={styles.box}>
          <Text variant="label">{t(`${texts}.description`)}</Text>
          <Text variant="caption" selectable>
            {description}
          </Text>
        </View>
      ) : (
        <Text variant="caption">{t(`${texts}.noDescription`)}</Text>
      )}
      {checkedAt && <Text variant="caption">{t(`${texts}.lastCheck`, { date: checkedAt })}</Text>}
    </>
  )
}

function LinkState({ isActive }: { isActive: boolean | null }) {
  const { t } = useI18n()
  if (isActive === null) return <Pill title={t(`${texts}.linkUnchecked`)} />
  return isActive ? (
    <Pill title={t(`${texts}.linkActive`)} color="success" />
  ) : (
    <Pill title={t(`${texts}.linkEnded`)} color="danger" />
  )
}

const Fact = ({ name, value }: { name: TextKey; value: string }) => {
  const { t } = useI18n()
  return (
    <Text variant="caption">
      {t(name)} <Text style={{ fontWeight: '700' }}>{value}</Text>
    </Text>
  )
}

/** Opens only web pages, because other URL schemes could start something on the device. */
function SourceLink({ url }: { url: string }) {
  const styles = useStyles(createStyles)
  const isPage = /^https?:\/\//i.test(url)
  const link = (
    <Text variant="label" color={isPage ? 'info' : 'textMuted'} numberOfLines={2} style={styles.url}>
      {url}
    </Text>
  )
  if (!isPage) return link
  return (
    <Touchable role="link" onPress={() => void links.open(url)} style={styles.link}>
      <Icon icon={SquareArrowOutUpRight} size={17} color="info" />
      {link}
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    card: { gap: space.medium },
    pills: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
    link: { flexDirection: 'row', alignItems: 'center', gap: space.small, minHeight: 44 },
    // A long URL would otherwise squeeze the icon.
    url: { flex: 1, minWidth: 0 },
    box: { gap: space.tiny, padding: space.medium, borderRadius: radius.large, backgroundColor: colors.fill },
  })
