import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_TITLE_LENGTH } from '@/domain/limits'
import { type AnyColor, Button, Text, TextField } from '@/ui'

import { EventPage } from './EventPage'
import { EventScroll } from './EventScroll'
import { OwnListingChoice, type OwnListingChoiceProps } from './OwnListingChoice'

type EventFormProps = {
  title: string
  /** Shown above the form. */
  guide?: ReactNode
  listing: OwnListingChoiceProps
  /** Fields below the choice of the listing. */
  children: ReactNode
  publish: { title: string; color: AnyColor; isBusy: boolean; disabled: boolean; onPress: () => void }
}

/** A form that announces an event for one of the user's listings. */
export function EventForm({ title, guide, listing, children, publish }: EventFormProps) {
  return (
    <EventPage title={title}>
      <EventScroll gap={20}>
        {guide}
        <View style={styles.section}>
          <Text variant="heading">{listing.label}</Text>
          <OwnListingChoice {...listing} />
        </View>
        {children}
        <Button {...publish} />
      </EventScroll>
    </EventPage>
  )
}

type Words = { title: string; description: string }

type EventWordsProps = { words: Words; onChange: (words: Words) => void; labels: Words }

/** Optional title and description of the event. */
export const EventTexts = ({ words, onChange, labels }: EventWordsProps) => (
  <>
    <TextField
      label={labels.title}
      value={words.title}
      onChangeText={title => onChange({ ...words, title })}
      maxLength={MAX_EVENT_TITLE_LENGTH}
    />
    <TextField
      label={labels.description}
      value={words.description}
      onChangeText={description => onChange({ ...words, description })}
      maxLength={MAX_EVENT_DESCRIPTION_LENGTH}
      multiline
      rows={3}
    />
  </>
)

const styles = StyleSheet.create({ section: { gap: 10 } })
