/*
 * Draws one listing of the feed as a card with a checkbox, a link to the portal and, once chosen,
 * a panel about saving its last photo as the floor plan. The row stores neither decision: ticks go
 * out through `onToggle` and plan choices through `onPlan`, and both come back as props. A peek at
 * the listing's photos supplies a suggestion, which the administrator's choice overrides. The
 * thumbnail comes from the app's API and needs the session token.
 */
import Check from 'lucide-react-native/icons/check'
import ExternalLink from 'lucide-react-native/icons/external-link'
import ImageIcon from 'lucide-react-native/icons/image'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { useAuthStore } from '@/core/session'
import { Card, Icon, IconButton, Photo, Spinner, Switch, Text, type Theme, Touchable, useStyles } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { openWebLink } from '../shared/openWebLink'
import { lastPhotoUrl } from './feedApi'
import { type FeedListing } from './feedRecords'
import { usePeek } from './useSelection'

type FeedRowProps = {
  listing: FeedListing
  isChosen: boolean
  /** The administrator's decision whether the last photo is the floor plan. */
  plan: boolean | undefined
  onToggle: (listing: FeedListing) => void
  onPlan: (portalUrl: string, isPlan: boolean) => void
}

/**
 * `memo` skips a render while all props are identical, so the parent should pass stable callbacks.
 * They receive the listing or its URL as an argument, which lets the same function serve all rows.
 */
export const FeedRow = memo(function FeedRow({ listing, isChosen, plan, onToggle, onPlan }: FeedRowProps) {
  const styles = useStyles(createStyles)
  const { portalUrl, facts, address, price, area } = listing
  // Hooks must run on every render, so `isChosen` is an argument here and not a condition around
  // the call.
  const peek = usePeek(portalUrl, isChosen)
  // `??` and not `||`, because an explicit false must win over the suggestion. Plan false with a
  // detected plan gives false; plan undefined with a detected plan gives true; with neither it is
  // false.
  const isPlan = plan ?? peek.data?.endsWithPlan ?? false
  // Describes what the peek found, not the switch, so the recommendation stays after the
  // administrator has turned the switch off. Data is tested before the error, so that known facts
  // stay visible if a later request fails.
  const hint = peek.data?.endsWithPlan
    ? 'Wykryto plan mieszkania — zalecane włączenie'
    : peek.data?.photos
      ? `${peek.data.photos} zdj. · ostatnie można zapisać jako rzut`
      : peek.error
        ? consoleFailureText(peek.error, 'Błąd podglądu')
        : 'Ładowanie podglądu…'
  // The link button lies outside the touchable area, so opening the portal doesn't toggle the row.
  // The filter drops the `false` that stands in for the plan tag. A listing without a price but
  // with area 54 reads "— · 54 m²".
  return (
    <Card style={[styles.card, isChosen && styles.chosen]}>
      <View style={styles.row}>
        <Touchable
          role="checkbox"
          aria-checked={isChosen}
          label={address || 'Brak adresu'}
          pressedScale={0.99}
          onPress={() => onToggle(listing)}
          style={[styles.row, styles.grow]}
        >
          <View style={[styles.box, isChosen && styles.ticked]}>
            {isChosen && <Icon icon={Check} size={16} color="onAccent" strokeWidth={3} />}
          </View>
          <View style={styles.grow}>
            <Text variant="overline" style={styles.facts}>
              {[...facts, isPlan && 'RZUT'].filter(Boolean).join(' · ')}
            </Text>
            <Text variant="label" numberOfLines={2}>
              {address || 'Brak adresu'}
            </Text>
            <Text variant="caption">{`${price || '—'} · ${area ? `${area} m²` : '—'}`}</Text>
          </View>
        </Touchable>
        <IconButton
          icon={ExternalLink}
          label="Otwórz ogłoszenie w portalu"
          size={36}
          color="info"
          onPress={() => openWebLink(portalUrl)}
        />
      </View>
      {isChosen && (
        <View style={styles.plan}>
          <LastPhoto portalUrl={portalUrl} hasPhoto={peek.data?.hasPhoto} isBusy={peek.isFetching} isPlan={isPlan} />
          <View style={styles.grow}>
            <Text variant="label">Ostatnie zdjęcie = rzut?</Text>
            <Text variant="caption">{hint}</Text>
            <View style={[styles.row, styles.switch]}>
              <View style={styles.grow}>
                <Text variant="label">Zapisz jako rzut</Text>
                {isPlan && (
                  <Text variant="badge" color="success">
                    WŁĄCZONE
                  </Text>
                )}
              </View>
              <Switch label="Zapisz jako rzut" value={isPlan} onChange={value => onPlan(portalUrl, value)} />
            </View>
          </View>
        </View>
      )}
    </Card>
  )
})

/**
 * `hasPhoto` is undefined as long as there is no peek data, and false if the peek found no photo.
 */
type LastPhotoProps = { portalUrl: string; hasPhoto: boolean | undefined; isBusy: boolean; isPlan: boolean }

function LastPhoto({ portalUrl, hasPhoto, isBusy, isPlan }: LastPhotoProps) {
  const styles = useStyles(createStyles)
  // Selects the token alone, so other changes in the session don't render the photo again.
  const token = useAuthStore(state => state.token)
  // Both conditions are needed: a repeated request with known data keeps the photo instead of
  // flashing a spinner, and a failed first one falls through to the placeholder below.
  if (isBusy && hasPhoto === undefined) {
    return (
      <View style={[styles.photo, styles.middle]}>
        <Spinner />
      </View>
    )
  }
  // `lastPhotoUrl` points to the app's API, hence the authorization header. `recyclingKey` ties
  // the picture to its listing, in case the row's view is reused for another one.
  return (
    <Photo
      source={hasPhoto ? lastPhotoUrl(portalUrl) : null}
      headers={{ Authorization: `Bearer ${token}` }}
      recyclingKey={portalUrl}
      icon={ImageIcon}
      style={[styles.photo, isPlan && styles.planPhoto]}
    />
  )
}

/**
 * Used by both components. The spinner's box shares `photo` with the picture, so the layout
 * doesn't jump when the 72 × 72 image replaces it.
 */
const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    card: { gap: space.medium, marginBottom: space.small, padding: space.medium },
    chosen: { borderWidth: 1.5, borderColor: colors.success },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    grow: { flex: 1 },
    facts: { fontSize: 10, lineHeight: 14 },
    box: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 26,
      height: 26,
      borderRadius: radius.small,
      borderWidth: 2,
      borderColor: colors.textFaint,
    },
    ticked: { borderColor: colors.success, backgroundColor: colors.success },
    plan: {
      flexDirection: 'row',
      gap: space.medium,
      padding: 10,
      borderRadius: radius.large,
      backgroundColor: colors.successSoft,
    },
    switch: { marginTop: space.small },
    photo: { width: 72, height: 72, borderRadius: radius.medium },
    middle: { alignItems: 'center', justifyContent: 'center' },
    planPhoto: { borderWidth: 2, borderColor: '#FF9500' },
  })
