import { Component, type ErrorInfo, Fragment, type ReactNode } from 'react'
import { t } from '#i18n/translate'
import { Button, EmptyState } from '#window/controls'

interface State {
  failed: boolean
  attempt: number
}

/** An error boundary: if a page fails to render, the rest of the window keeps working. */
export class PageBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { failed: false, attempt: 0 }

  static getDerivedStateFromError(): Partial<State> {
    return { failed: true }
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    console.error('[page] crashed:', error, componentStack)
  }

  // Changes the `key`, which remounts the page with fresh state: the old state would make it fail again.
  reload = () => this.setState(({ attempt }) => ({ failed: false, attempt: attempt + 1 }))

  override render() {
    if (!this.state.failed) return <Fragment key={this.state.attempt}>{this.props.children}</Fragment>
    return (
      <div role="alert" style={{ display: 'grid', height: '100%' }}>
        <EmptyState
          icon="warning"
          title={t('Something went wrong on this page')}
          text={t('The rest of the app is fine. Reload this page to try again.')}
        >
          <Button variant="primary" onClick={this.reload}>
            {t('Reload this page')}
          </Button>
        </EmptyState>
      </div>
    )
  }
}
