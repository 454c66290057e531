import type { SDKUserMessage } from '@anthropic-ai/claude-agent-sdk'

/** The merchant's messages on their way to the agent, which reads one after another while it runs. */
export class InputStream implements AsyncIterable<SDKUserMessage> {
  private readonly messages: SDKUserMessage[] = []
  private closed = false
  private wake = () => {}
  private reader = 0

  get isClosed(): boolean {
    return this.closed
  }

  /** False when the input takes nothing any more. */
  push(message: SDKUserMessage): boolean {
    if (this.closed) return false
    this.messages.push(message)
    this.wake()
    return true
  }

  /** Whoever reads now gets nothing more; the next reader begins with the first message. False after the end. */
  beginAnew(): boolean {
    if (this.closed) return false
    this.reader += 1
    this.wake()
    return true
  }

  /** What was pushed before is still read. */
  close(): void {
    this.closed = true
    this.wake()
  }

  async *[Symbol.asyncIterator]() {
    const { reader } = this
    let count = 0
    while (reader === this.reader) {
      const next = this.messages[count]
      if (next) {
        count += 1
        yield next
      } else if (this.closed) return
      else {
        await new Promise<void>((resolve) => {
          this.wake = resolve
        })
      }
    }
  }
}
