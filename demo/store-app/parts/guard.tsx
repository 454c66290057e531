import { Component, type ReactNode } from 'react'

interface GuardProps {
  /** What is drawn. Another one, as the next save brings it, gets another try. */
  of: unknown
  /** For the console, where the developers of the app look. */
  name: string
  /** Stands in for what cannot be drawn; nothing without it. */
  instead?: ReactNode
  children: ReactNode
}

/** What cannot be drawn never takes with it what stands around it. */
export class Guard extends Component<GuardProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  override componentDidCatch(error: unknown) {
    console.error(`${this.props.name} could not be drawn:`, error)
  }

  override componentDidUpdate(before: GuardProps) {
    if (this.state.failed && before.of !== this.props.of) this.setState({ failed: false })
  }

  override render() {
    return this.state.failed ? this.props.instead : this.props.children
  }
}
