import { type PropsWithChildren, useState } from 'react'
import { Platform } from 'react-native'

import { navigate } from '@/core/navigation'

import { ErrorBoundary } from './ErrorBoundary'
import { PageEntrance } from './PageEntrance'

const showStart = () => navigate('MainTabs', { screen: 'Radar' })

type PageFrameProps = PropsWithChildren<{
  navigation: { getState: () => { index: number } }
  options: { animation?: string; animationDuration?: number }
}>

/** The `screenLayout` of every navigator. It isn't called as a component, so it has no hooks of its own. */
export const pageLayout = (props: PageFrameProps) => <PageFrame {...props} />

/** Around every page: an error in it ends there, and the rest of the app goes on. */
function PageFrame({ navigation, options, children }: PageFrameProps) {
  const [isFirst] = useState(() => navigation.getState().index === 0)
  const page = <ErrorBoundary onLeave={showStart}>{children}</ErrorBoundary>
  if (Platform.OS !== 'web' || isFirst || !options.animationDuration) return page
  return (
    <PageEntrance isFromRight={options.animation === 'slide_from_right'} durationMs={options.animationDuration}>
      {page}
    </PageEntrance>
  )
}
