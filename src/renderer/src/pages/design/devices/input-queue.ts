import type { DeviceInput } from '#shared/devices'

/**
 * Returns a function that sends inputs in order. An emulator handles each input slowly, so letters typed meanwhile are
 * queued and sent together, before the next input of another kind. `send` is called without waiting for earlier
 * calls, so it must keep their order itself, as the core does.
 */
export function createInputQueue(send: (input: DeviceInput) => Promise<void>): (input: DeviceInput) => void {
  let letters = ''
  let isSendingLetters = false

  function sendLetters(): Promise<void> {
    const text = letters
    letters = ''
    return send({ type: 'text', text })
  }

  async function drainLetters(): Promise<void> {
    isSendingLetters = true
    while (letters) await sendLetters()
    isSendingLetters = false
  }

  return (input) => {
    if (input.type === 'text') {
      letters += input.text
      if (!isSendingLetters) void drainLetters()
      return
    }
    if (letters) void sendLetters()
    void send(input)
  }
}
