import { useNavigation } from '@react-navigation/native'
import { type ReactNode } from 'react'

import { TitledPage } from '@/ui'

type EventPageProps = {
  title: string
  /** At the right of the title. */
  right?: ReactNode
  children: ReactNode
}

export const EventPage = (props: EventPageProps) => <TitledPage onBack={useNavigation().goBack} {...props} />
