/*
 * Renders one verification request: the home, the numbers to compare, a button that opens the
 * register and, while the request waits, the two decisions. The card keeps no state and sends
 * nothing itself. Its parent in LandRegister.tsx runs the decision and passes back, through
 * `isBusy` and `isBlocked`, which card is being decided and whether the buttons are locked.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check'
import CircleX from 'lucide-react-native/icons/circle-x'
import Clock from 'lucide-react-native/icons/clock'
import ExternalLink from 'lucide-react-native/icons/external-link'
import { StyleSheet, View } from 'react-native'

import { Button, Card, Pill, SideBySide, Text, type Theme, useStyles } from '@/ui'

import { formatWarsawDate } from '../shared/warsawDate'
import { type LandRegisterCheck, openLandRegister } from './checks'

type CheckCardProps = {
  check: LandRegisterCheck
  /** No administrator has decided yet. */
  isWaiting: boolean
  /**
   * This request is being approved or rejected. The parent sets `isBlocked` as well then, so the
   * approve button checks both: it shows its busy state here and is disabled on the other cards.
   */
  isBusy: boolean
  /** Another request is being decided, and only one can be at a time. */
  isBlocked: boolean
  /**
   * Decides at once, without a further question.
   */
  onApprove: () => void
  /**
   * Only opens the sheet that asks for the reason; the rejection is sent from there.
   */
  onReject: () => void
}

/** An owner's request to verify the home's entry in the land register. */
export function CheckCard({ check, isWaiting, isBusy, isBlocked, onApprove, onReject }: CheckCardProps) {
  const { offerId, offerTitle, city, district, street, apartmentNumber, landRegistryNumber, ownerNote } = check
  const styles = useStyles(createStyles)
  // If this is empty, the card leaves out the pill with the time.
  const submittedAt = formatWarsawDate(check.submittedAt, 'D MMM, HH:mm')
  // Empty parts drop out together with their separators: a city, no district, a street and flat 5
  // give "city · street · m. 5". The flat's prefix is added only if there is a number, so no bare
  // "m." appears.
  const place = [city, district, street, apartmentNumber && `m. ${apartmentNumber}`].filter(Boolean).join(' · ')
  return (
    <Card style={styles.card}>
      <Text variant="strong" numberOfLines={2}>
        {offerTitle || `Oferta #${offerId}`}
      </Text>
      {place !== '' && (
        <Text variant="caption" numberOfLines={2}>
          {place}
        </Text>
      )}
      {submittedAt && <Pill title={submittedAt} icon={Clock} />}
      <View style={styles.box}>
        <Fact label="Numer księgi wieczystej" value={landRegistryNumber} isNumber />
        {Boolean(apartmentNumber) && <Fact label="Numer lokalu" value={apartmentNumber} isNumber />}
        {ownerNote !== '' && <Fact label="Notatka właściciela" value={ownerNote} />}
      </View>
      <Button
        title="Sprawdź w EKW"
        icon={ExternalLink}
        kind="outline"
        color="info"
        size="small"
        onPress={() => void openLandRegister(check)}
      />
      {isWaiting && (
        <SideBySide>
          <Button
            title="Akceptuj"
            icon={CircleCheck}
            kind="soft"
            color="success"
            size="small"
            isBusy={isBusy}
            disabled={isBlocked && !isBusy}
            onPress={onApprove}
          />
          <Button
            title="Odrzuć"
            icon={CircleX}
            kind="outline"
            color="danger"
            size="small"
            disabled={isBlocked}
            onPress={onReject}
          />
        </SideBySide>
      )}
    </Card>
  )
}

/**
 * `isNumber` makes the value bold, selectable and evenly spaced; other values are plain text.
 */
type FactProps = { label: string; value: string; isNumber?: boolean }

/** Numbers are selectable, to be copied into the register's search. */
const Fact = ({ label, value, isNumber = false }: FactProps) => (
  <View>
    <Text variant="overline">{label}</Text>
    <Text variant={isNumber ? 'strong' : 'body'} selectable={isNumber} style={isNumber && digits}>
      {value}
    </Text>
  </View>
)

/**
 * Digits of equal width make long numbers easier to compare with the register. The `as const`
 * keeps the literal type that the style requires.
 */
const digits = { fontVariant: ['tabular-nums' as const] }

const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    card: { gap: 10, marginBottom: space.medium },
    box: { gap: space.small, padding: space.medium, borderRadius: radius.large, backgroundColor: colors.fill },
  })
