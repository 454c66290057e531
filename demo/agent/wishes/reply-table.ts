import { straightApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { wholeWords } from '../other-words'
import type { Reply } from './wish'

const UNKNOWN = 'I did not quite get that, so I changed nothing.'
/** It reads well without its options too: they go once the merchant writes something else. */
export const DID_YOU_MEAN = `${UNKNOWN} Could you say it in other words?`

/** What a merchant seems to want can be done in more than one way. */
export const WHICH_WAY = 'There are several ways to do that, and nothing is changed yet. Which one do you mean?'

/** For what is clear enough that a yes does it. */
export const MEANT = 'Do you mean this?'

/** A reply to sentences of one kind, which only have to hold certain words: it changes nothing by itself. */
export interface Row {
  about: string
  reply: Reply
}

/** Finds the first row whose words stand in a message. The patterns are made with the first one. */
export function rowFor(rows: readonly Row[]) {
  let table: { about: RegExp; reply: Reply }[] | undefined
  return (message: string): Reply | undefined => {
    table ??= rows.map(({ about, reply }) => ({ about: wholeWords(about), reply }))
    const words = straightApostrophes(message)
    return table.find(({ about }) => about.test(words))?.reply
  }
}
