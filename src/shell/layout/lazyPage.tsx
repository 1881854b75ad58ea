import { type ComponentType } from 'react'

import { lazyWithPreload } from '@/ui'

import { FailurePage } from './FailurePage'
import { showStart } from './PageFrame'

/** A page whose code is loaded when it first opens. If that fails, the user can retry or go to the start page. */
export const lazyPage = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazyWithPreload(load, PageFailure)

const PageFailure = ({ onRetry }: { onRetry: () => void }) => <FailurePage onRetry={onRetry} onLeave={showStart} />
