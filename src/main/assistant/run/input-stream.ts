import type { SDKUserMessage } from '@anthropic-ai/claude-agent-sdk'

/** An async queue of the merchant's messages, from which the running agent reads. */
export class InputStream implements AsyncIterable<SDKUserMessage> {
  private readonly messages: SDKUserMessage[] = []
  private closed = false
  private wake = () => {}
  private iteration = 0

  get isClosed(): boolean {
    return this.closed
  }

  /** Returns false if the stream is closed. */
  push(message: SDKUserMessage): boolean {
    if (this.closed) return false
    this.messages.push(message)
    this.wake()
    return true
  }

  /** Ends the current iteration, so that the next one starts from the first message. Returns false if closed. */
  restart(): boolean {
    if (this.closed) return false
    this.iteration += 1
    this.wake()
    return true
  }

  /** Rejects new messages. Those already in the queue are still delivered. */
  close(): void {
    this.closed = true
    this.wake()
  }

  async *[Symbol.asyncIterator]() {
    const { iteration } = this
    let index = 0
    while (iteration === this.iteration) {
      const next = this.messages[index]
      if (next) {
        index += 1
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
