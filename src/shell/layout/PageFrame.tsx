import { type PropsWithChildren, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { navigate, type Page, type RootRoute } from '@/core/navigation'
import { inertIf, IsAboveModals, usePageFocus } from '@/ui'

import { pageOptions } from '../pageOptions'
import { ErrorBoundary } from './ErrorBoundary'
import { PageEntrance } from './PageEntrance'

export const showStart = () => navigate('MainTabs', { screen: 'Radar' })

type PageFrameProps = PropsWithChildren<{
  navigation: { getState: () => { index: number; routes: readonly Page[] } }
  options: { animation?: string; animationDuration?: number }
}>

/** The `screenLayout` of every navigator. It isn't called as a component, so it has no hooks of its own. */
export const pageLayout = (props: PageFrameProps) => <PageFrame {...props} />

/**
 * Around every page: an error in it ends there, and the rest of the app goes on. Other tabs stay drawn underneath, but
 * neither the keyboard nor a screen reader gets to them.
 */
function PageFrame({ navigation, options, children }: PageFrameProps) {
  const [{ isFirst, isModal }] = useState(() => {
    const { index, routes } = navigation.getState()
    // An iPhone presents whatever opens above a modal page as one, too.
    return { isFirst: index === 0, isModal: routes.some(isPresentedAsModal) }
  })
  const isHidden = !useScreenFocus()
  const page = (
    <View ref={usePageFocus()} style={styles.page} {...inertIf(isHidden)}>
      <IsAboveModals value={isModal}>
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

const isPresentedAsModal = ({ name }: Page) => pageOptions[name as RootRoute]?.presentation === 'modal'

const styles = StyleSheet.create({ page: { flex: 1 } })
