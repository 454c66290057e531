import type { DeviceInput } from '#shared/devices'

/**
 * Returns a function that sends inputs in order. An emulator takes a moment for each input, however short, so letters
 * that are typed meanwhile wait and are sent together, before any input that follows them.
 */
export function inOrder(send: (input: DeviceInput) => Promise<void>): (input: DeviceInput) => void {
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
