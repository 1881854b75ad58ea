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

/** `preload` has it ready before it is shown. It never fails: showing the piece tries again. */
export type PreloadableComponent<Props> = ComponentType<Props> & { preload: () => Promise<void> }

type LayerLike = { visible?: boolean; onClose?: () => void }

/**
 * A page or a heavy piece whose code is loaded when it is first shown:
 * `lazyWithPreload(async () => (await import('./gallery/Gallery')).Gallery)`. A sheet or modal, which has `visible` and
 * `onClose`, is loaded when it first opens.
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
    // Opened again, it tries again.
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

/** For what nobody waits for, such as a note on a page: until its code is there, nothing shows. */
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

/** In place of a sheet or modal that isn't there yet. */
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
