import { type ComponentType, type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useOnReconnect } from '@/core/connectivity'
import { useI18n } from '@/core/i18n'
import { loadLaterTexts } from '@/i18n'

import { Button } from './Button'
import { Card } from './Card'
import { Backdrop } from './layers/Backdrop'
import { Layer } from './layers/Layer'
import { RetryPanel } from './page/RetryPanel'
import { Spinner } from './Spinner'

/** `preload` loads the code before the component is shown. It never rejects: rendering the component tries again. */
export type PreloadableComponent<Props> = ComponentType<Props> & { preload: () => Promise<void> }

type LayerLike = { visible?: boolean; onClose?: () => void }

/**
 * A page or heavy component whose code is loaded on first render:
 * `lazyWithPreload(async () => (await import('./gallery/Gallery')).Gallery)`. Sheets and modals, which have `visible`
 * and `onClose`, are loaded when they first open.
 */
export function lazyWithPreload<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Failure: ComponentType<{ onRetry: () => void }> = LoadingFailure,
  Meanwhile: ComponentType = Loading,
): PreloadableComponent<Props> {
  let Piece: ComponentType<Props> | undefined
  const find = async () => {
    const [loaded] = await Promise.all([load(), loadLaterTexts()])
    Piece ??= loaded
  }

  function Lazy(props: Props & LayerLike) {
    const [state, setState] = useState<'waiting' | 'failed' | 'loaded'>('waiting')
    const isAwaited = !Piece && props.visible !== false && state === 'waiting'
    useEffect(() => {
      if (!isAwaited) return
      find().then(
        () => setState('loaded'),
        () => setState('failed'),
      )
    }, [isAwaited])

    useOnReconnect(state === 'failed', () => setState('waiting'))
    // Reopening a sheet or modal tries again.
    if (props.visible === false && state === 'failed') setState('waiting')

    if (Piece) return <Piece {...props} />
    const instead = state === 'failed' ? <Failure onRetry={() => setState('waiting')} /> : <Meanwhile />
    if (props.visible === undefined) return instead
    return (
      <Waiting {...props} hasFailed={state === 'failed'}>
        {instead}
      </Waiting>
    )
  }

  return Object.assign(Lazy, { preload: () => find().catch(noop) })
}

const noop = () => {}
const Nothing = () => null

/** For components that nobody waits for, such as a note on a page. Renders nothing until the code has loaded. */
export const lazyWithoutFallback = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazyWithPreload(load, Nothing, Nothing)

function Loading() {
  const { t } = useI18n()
  return (
    <View style={styles.middle}>
      <Spinner size="large" label={t('common.loading')} />
    </View>
  )
}

function LoadingFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useI18n()
  return (
    <RetryPanel
      title={t('common.failure.title')}
      text={t('common.networkError')}
      retryTitle={t('common.failure.retry')}
      onRetry={onRetry}
    />
  )
}

type WaitingProps = LayerLike & { hasFailed: boolean; children: ReactNode }

/** Shown until the code of a sheet or modal has loaded. */
function Waiting({ visible = false, onClose = noop, hasFailed, children }: WaitingProps) {
  const { t } = useI18n()
  return (
    <Layer isOpen={visible} onBack={onClose}>
      <Backdrop onPress={onClose} label={t('common.close')} />
      <View pointerEvents="box-none" style={styles.middle}>
        <Card>
          {children}
          {hasFailed && <Button title={t('common.close')} kind="plain" size="small" onPress={onClose} />}
        </Card>
      </View>
    </Layer>
  )
}

const styles = StyleSheet.create({ middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' } })
