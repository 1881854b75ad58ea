import { type PropsWithChildren, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { navigate } from '@/core/navigation'
import { hiddenIf, IsAboveModals } from '@/ui'

import { ErrorBoundary } from './ErrorBoundary'
import { PageEntrance } from './PageEntrance'

export const showStart = () => navigate('MainTabs', { screen: 'Radar' })

type PageFrameProps = PropsWithChildren<{
  navigation: { getState: () => { index: number } }
  options: { animation?: string; animationDuration?: number; presentation?: string }
}>

/** The `screenLayout` of every navigator. It isn't called as a component, so it has no hooks of its own. */
export const pageLayout = (props: PageFrameProps) => <PageFrame {...props} />

/**
 * Around every page: an error in it ends there, and the rest of the app goes on. Other tabs stay drawn underneath, but
 * neither the keyboard nor a screen reader gets to them.
 */
function PageFrame({ navigation, options, children }: PageFrameProps) {
  const [isFirst] = useState(() => navigation.getState().index === 0)
  const isHidden = !useScreenFocus()
  const page = (
    <View style={styles.page} {...hiddenIf(isHidden)}>
      <IsAboveModals value={options.presentation === 'modal'}>
        <ErrorBoundary onLeave={showStart}>{children}</ErrorBoundary>
      </IsAboveModals>
    </View>
  )
  if (Platform.OS !== 'web' || isFirst || !options.animationDuration) return page
  return (
    <PageEntrance isFromRight={options.animation === 'slide_from_right'} durationMs={options.animationDuration}>
      {page}
    </PageEntrance>
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
