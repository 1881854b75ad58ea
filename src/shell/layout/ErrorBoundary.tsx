import { Component, type PropsWithChildren } from 'react'

import { FailurePage } from './FailurePage'

type ErrorBoundaryProps = PropsWithChildren<{
  /** Leaves what failed. */
  onLeave: () => void
}>

/** Shows a page with a way on in place of a part of the app that threw an error. */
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
