import { StyleSheet, View } from 'react-native'

import { useOfferPage } from '../load/offerPage'
import { CommissionPill } from './CommissionPill'
import { PriceNotes } from './Price'
import { YieldPill } from './YieldPill'

/** How the price compares, and the additional costs. */
export function Explanations() {
  const { details, isOwner } = useOfferPage()
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <PriceNotes />
        {details && isOwner && <YieldPill details={details} />}
      </View>
      {details && <CommissionPill details={details} />}
    </View>
  )
}

const styles = StyleSheet.create({
  column: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
})
