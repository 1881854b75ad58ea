import { type ComponentType, lazy, type LazyExoticComponent, Suspense, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Spinner } from '@/ui'

/**
 * A page whose code is loaded when it is first opened:
 * `lazyPage(async () => (await import('@/offer')).OfferDetail)`.
 */
export function lazyPage<Props extends object>(load: () => Promise<ComponentType<Props>>): ComponentType<Props> {
  let Page = makePage()

  function makePage(): LazyExoticComponent<ComponentType<Props>> {
    return lazy(async () => {
      try {
        return { default: await load() }
      } catch (error) {
        // React remembers a failure for good, so whoever opens the page anew gets another one.
        Page = makePage()
        throw error
      }
    })
  }

  return function LazyPage(props: Props) {
    const [Shown] = useState(() => Page)
    return (
      <Suspense fallback={<Loading />}>
        <Shown {...props} />
      </Suspense>
    )
  }
}

const Loading = () => (
  <View style={styles.loading}>
    <Spinner />
  </View>
)

const styles = StyleSheet.create({ loading: { flex: 1, alignItems: 'center', justifyContent: 'center' } })
