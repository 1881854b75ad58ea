import { Component, type PropsWithChildren } from 'react'

import { FailurePage } from './FailurePage'

type ErrorBoundaryProps = PropsWithChildren<{
  /** Navigates away from the part that failed. */
  onLeave: () => void
}>

/** Replaces a part of the app that threw an error with an error page, which offers to retry or leave. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  retry = () => this.setState({ hasFailed: false })

  leave = () => {
    this.props.onLeave()
    this.retry()
  }

  render() {
    return this.state.hasFailed ? <FailurePage onRetry={this.retry} onLeave={this.leave} /> : this.props.children
  }
}
