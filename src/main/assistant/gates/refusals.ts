/** What the gates told the assistant in place of a tool's answer. It goes by that; the merchant reads a line of ours. */
const refusals = new Set<string>()

export function noteRefusal(words: string): string {
  refusals.add(words)
  return words
}

/** Whether a gate held a call back, by the answer that the assistant got. */
export const isHeldBack = (answer: string): boolean => [...refusals].some((words) => answer.includes(words))
