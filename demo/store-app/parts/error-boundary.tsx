import { Component, type ReactNode } from 'react'

interface ErrorBoundaryProps {
  /** The rendered data. When it changes, for example with the next save, rendering is retried. */
  resetKey: unknown
  /** Names the content in the error message on the console. */
  name: string
  /** Shown when the content can't be rendered; nothing by default. */
  fallback?: ReactNode
  children: ReactNode
}

/** Catches rendering errors, so that only the broken content disappears and not the whole page. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  override componentDidCatch(error: unknown) {
    console.error(`Could not render ${this.props.name}:`, error)
  }

  override componentDidUpdate(previousProps: ErrorBoundaryProps) {
    if (this.state.failed && previousProps.resetKey !== this.props.resetKey) this.setState({ failed: false })
  }

  override render() {
    return this.state.failed ? this.props.fallback : this.props.children
  }
}
