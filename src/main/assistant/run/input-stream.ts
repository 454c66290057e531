import type { SDKUserMessage } from '@anthropic-ai/claude-agent-sdk'

/** The merchant's messages to the agent, which reads them one after the other while it runs. */
export class InputStream implements AsyncIterable<SDKUserMessage> {
  private readonly messages: SDKUserMessage[] = []
  private closed = false
  private wake = () => {}
  private reader = 0

  get isClosed(): boolean {
    return this.closed
  }

  /** False when the input is closed. */
  push(message: SDKUserMessage): boolean {
    if (this.closed) return false
    this.messages.push(message)
    this.wake()
    return true
  }

  /** Ends the current iteration; the next one starts again with the first message. False when the input is closed. */
  restart(): boolean {
    if (this.closed) return false
    this.reader += 1
    this.wake()
    return true
  }

  /** Messages that were pushed before are still delivered. */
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
