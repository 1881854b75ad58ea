import { create } from 'zustand'

import { t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { useFxRateStore } from '@/data/money'
import { updateGeneratedText } from '@/domain/listing'
import { addressOf } from '@/domain/places'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { emptyDraft, type OfferDraft } from '../draft/draft'
import { onNewDraft } from '../draft/onNewDraft'
import { useOfferStore } from '../draft/store'
import { failedText } from '../failedText'
import { generateListingDescriptionWithGpt } from './generate'
import { composeDescription } from './template'

type Writer = 'template' | 'service'

/** The description field is read-only while `writer` is set. */
export const useDescriptionWriter = create<{
  writer: Writer | null
  /** Whether its step is on screen. If not, the text appears at once instead of word by word. */
  isWatched: boolean
  /** The owner's own text, before a generated one replaced it. */
  replaced: string | null
}>()(() => ({ writer: null, isWatched: false, replaced: null }))

const WORD_MS = 36
const HAPTIC_EVERY = 4

let typing: { text: string; timer: ReturnType<typeof setInterval> } | null = null
/** Number of the latest request; responses to earlier ones are dropped. */
let lastQuestion = 0
/** The last generated text. The template writes the same again for its `wording`; null for texts of the service. */
let written: { text: string; wording: number | null } = { text: '', wording: null }
/** The draft on which the description is based. */
let described = emptyDraft

const setDescription = (description: string) => useOfferStore.getState().updateDraft({ description })
const isBusy = () => useDescriptionWriter.getState().writer !== null

/** Also drops the response to a pending request. */
export function stopWriting() {
  clearInterval(typing?.timer)
  typing = null
  lastQuestion += 1
  useDescriptionWriter.setState({ writer: null })
}

onNewDraft(() => {
  stopWriting()
  useDescriptionWriter.setState({ replaced: null })
})

export function restoreTyped() {
  setDescription(useDescriptionWriter.getState().replaced ?? '')
  useDescriptionWriter.setState({ replaced: null })
}

/** With the house number, so that it is also removed from generated lines of an older text that the owner has pasted. */
const withHouseNumber = (draft: OfferDraft) => ({ ...draft, street: addressOf(draft) })

/**
 * Updates the description after changes of the draft. An unedited template text is composed anew; in other texts only
 * generated lines about place and price change.
 */
export function followDraft() {
  const { draft } = useOfferStore.getState()
  const { rate } = useFxRateStore.getState()
  const follow = (text: string) => updateGeneratedText(text, withHouseNumber(described), withHouseNumber(draft), rate)
  const { text, wording } = written
  const isUntouched = draft.description === text
  const description =
    isUntouched && wording !== null ? composeDescription(draft, rate, wording) : follow(draft.description)
  if (isUntouched) written = { text: description, wording }
  useDescriptionWriter.setState(({ replaced }) => ({ replaced: replaced && follow(replaced) }))
  described = draft
  setDescription(description)
}

/** Call it when the step gets or loses the focus. */
export function watchWriting(isWatched: boolean) {
  useDescriptionWriter.setState({ isWatched })
  if (isWatched || !typing) return
  const { text } = typing
  stopWriting()
  setDescription(text)
}

export function writeByTemplate() {
  if (isBusy()) return
  begin('template')
  const wording = Math.random()
  write(composeDescription(useOfferStore.getState().draft, useFxRateStore.getState().rate, wording), wording)
}

export async function writeByService() {
  if (isBusy()) return
  const { draft } = useOfferStore.getState()
  const isEmpty = [draft.propertyType, draft.city, draft.area, draft.price].every(text => text.trim() === '')
  if (isEmpty) return explain(t('addOffer.step5.ai.gptInsufficientData'))
  if (!currentSession()) return explain(t('addOffer.step5.ai.gptRequiresLogin'))

  begin('service')
  const question = (lastQuestion += 1)
  const answer = await generateListingDescriptionWithGpt(draft)
  if (question !== lastQuestion) return
  if (answer.ok) {
    const { rate } = useFxRateStore.getState()
    return write(updateGeneratedText(answer.value, draft, useOfferStore.getState().draft, rate))
  }
  stopWriting()
  const { isWatched } = useDescriptionWriter.getState()
  if (isWatched) explain(failedText(answer, t('addOffer.step5.ai.gptFailed')))
}

const explain = (text: string) => void showDialog({ title: t('addOffer.step5.ai.gptErrorTitle'), text })

function begin(writer: Writer) {
  useDescriptionWriter.setState({ writer })
  haptic('heavy')
}

/** Types the text word by word. The old description is updated first, because the owner may restore it. */
function write(text: string, wording: number | null = null) {
  followDraft()
  const { description } = useOfferStore.getState().draft
  const isTyped = description.trim() !== '' && description !== written.text
  if (isTyped) useDescriptionWriter.setState({ replaced: description })
  written = { text, wording }
  if (!useDescriptionWriter.getState().isWatched) {
    stopWriting()
    return setDescription(text)
  }
  const words = text.split(' ')
  let count = 0
  const typeWord = () => {
    if (count === words.length) {
      stopWriting()
      return haptic('success')
    }
    if (count % HAPTIC_EVERY === 0) haptic('light')
    count += 1
    setDescription(words.slice(0, count).join(' '))
  }
  setDescription('')
  typing = { text, timer: setInterval(typeWord, WORD_MS) }
}
