import Check from 'lucide-react-native/icons/check'
import Heart from 'lucide-react-native/icons/heart'
import Star from 'lucide-react-native/icons/star'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type AppRatingOutcome, markAppRatingPromptShown, requestNativeStoreReview } from '@/core/rating'
import { useColorScheme } from '@/platform/colorScheme'
import { Button, GateCard, Stars, Text, ThemeProvider, withHaptic } from '@/ui'

/** Lowest rating that leads to the store. */
const GOOD = 4

/** Three steps: whether the user likes the app, the number of stars, and thanks. */
export function AppRatingDialog({ onClose }: { onClose: () => void }) {
  const { t } = useI18n()
  const [step, setStep] = useState<'enjoy' | 'stars' | 'thanks'>('enjoy')
  const [stars, setStars] = useState(0)

  const leave = async (outcome?: AppRatingOutcome) => {
    if (outcome) await markAppRatingPromptShown(outcome)
    onClose()
  }
  const rate = async (rating: number) => {
    setStars(rating)
    await markAppRatingPromptShown(rating >= GOOD ? 'completed' : 'soft')
    if (rating >= GOOD) await requestNativeStoreReview()
    setStep('thanks')
  }
  const mood = stars >= GOOD ? 'High' : 'Low'

  const steps = {
    enjoy: {
      icon: Heart,
      title: t('appRating.enjoyTitle'),
      text: t('appRating.enjoyBody'),
      content: (
        <>
          <Button title={t('appRating.enjoyYes')} onPress={withHaptic('light', () => setStep('stars'))} />
          <Button title={t('appRating.enjoyNo')} kind="plain" onPress={() => void leave('soft')} />
        </>
      ),
    },
    stars: {
      icon: Star,
      title: t('appRating.starsTitle'),
      text: t('appRating.starsBody'),
      content: (
        <>
          <Stars rating={stars} disabled={stars > 0} onChange={rating => void rate(rating)} style={styles.stars} />
          <Text variant="caption" align="center">
            {t('appRating.starsHint')}
          </Text>
        </>
      ),
    },
    thanks: {
      icon: Check,
      title: t(`appRating.thanks${mood}Title`),
      text: t(`appRating.thanks${mood}Body`),
      content: <Button title={t('appRating.close')} onPress={() => void leave()} />,
    },
  }
  const { content, ...card } = steps[step]
  return (
    // Follows the theme of the device, not of the app, as system dialogs do.
    <ThemeProvider mode={useColorScheme() ?? 'light'}>
      <GateCard
        {...card}
        isOpen
        isStrict
        onClose={() => void leave(step === 'stars' && stars === 0 ? 'declined' : undefined)}
      >
        {content}
      </GateCard>
    </ThemeProvider>
  )
}

const styles = StyleSheet.create({ stars: { alignSelf: 'center' } })
