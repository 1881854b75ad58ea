import { type ComponentType } from 'react'

import { lazyWithPreload } from '@/ui'

import { FailurePage } from './FailurePage'
import { showStart } from './PageFrame'

/** A page that is loaded when it is first opened. Where that fails, it offers the way home, too. */
export const lazyPage = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazyWithPreload(load, PageFailure)

const PageFailure = ({ onRetry }: { onRetry: () => void }) => <FailurePage onRetry={onRetry} onLeave={showStart} />
