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

/** `screenLayout` of every navigator. React Navigation calls it as a plain function, so it can't use hooks. */
export const pageLayout = (props: PageFrameProps) => <PageFrame {...props} />

/**
 * Wraps every page. Contains its errors, so that the rest of the app keeps working. Hides inactive tabs, which stay
 * mounted, from the keyboard and screen readers.
 */
function PageFrame({ navigation, options, children }: PageFrameProps) {
  const [{ isFirst, isModal }] = useState(() => {
    const { index, routes } = navigation.getState()
    // iOS also presents pages as modals if they open above a modal page.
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
