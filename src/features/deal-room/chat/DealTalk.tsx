import House from 'lucide-react-native/icons/house'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Banner, chatColors } from '@/ui'

import { ReserveCard } from '../decision/ReserveCard'
import { AppointmentRow } from '../panel/AppointmentRow'
import { EndedListing } from '../panel/EndedListing'
import { PriceRow } from '../panel/PriceRow'
import { FinalizedCard } from '../reviews/FinalizedCard'
import { useRoom } from './dealRoom'

type DealTalkProps = { onOpenPerson: (id: number) => void }

/** Panel above the messages: state of the negotiation, and the next steps. */
export function DealTalk({ onOpenPerson }: DealTalkProps) {
  const { t } = useI18n()
  const { deal, negotiation } = useRoom()
  const { isFinalized, isSoldToAnother } = negotiation
  const ending = deal?.isListedAgain ? 'listedAgain' : isSoldToAnother && 'soldToAnother'
  return (
    <View style={styles.talk}>
      {ending && (
        <Banner icon={House} title={t(`dealroom.chat.${ending}.title`)}>
          {t(`dealroom.chat.${ending}.body`)}
        </Banner>
      )}
      <EndedListing />
      <View style={styles.panel}>
        <AppointmentRow />
        <View style={styles.line} />
        <PriceRow onOpenPerson={onOpenPerson} />
      </View>
      <ReserveCard />
      {isFinalized && <FinalizedCard onOpenPerson={onOpenPerson} />}
    </View>
  )
}

const colors = chatColors.dark

const styles = StyleSheet.create({
  talk: { gap: 12, paddingHorizontal: 16, paddingBottom: 20 },
  panel: { gap: 4, padding: 14, borderRadius: 20, backgroundColor: colors.surface },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.border },
})
