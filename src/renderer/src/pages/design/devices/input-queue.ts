import type { DeviceInput } from '#shared/devices'

/**
 * Returns a function that sends inputs in order. An emulator handles each input slowly, so letters typed meanwhile are
 * queued and sent together, before the next input of another kind.
 */
export function createInputQueue(send: (input: DeviceInput) => Promise<void>): (input: DeviceInput) => void {
  let letters = ''
  let isTyping = false

  function sendLetters(): Promise<void> {
    const text = letters
    letters = ''
    return send({ type: 'text', text })
  }

  async function type(): Promise<void> {
    isTyping = true
    while (letters) await sendLetters()
    isTyping = false
  }

  return (input) => {
    if (input.type === 'text') {
      letters += input.text
      if (!isTyping) void type()
      return
    }
    if (letters) void sendLetters()
    void send(input)
  }
}
