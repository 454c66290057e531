import { expect, test } from 'vitest'
import { featureCatalog } from '../../../src/main/assistant/designer/features'
import { matchIntents } from '../intent-matching'
import { INTENTS } from './index'

/** The options that the assistant offers for a sentence, which must not match more than one intent. */
function choicesFor(sentence: string): readonly string[] {
  const [heard, ...others] = matchIntents(INTENTS, sentence)
  expect(others, sentence).toEqual([])
  if (!heard || !('answer' in heard.intent)) return []
  const { answer } = heard.intent
  return (answer instanceof Function ? answer(...heard.captures) : answer).options ?? []
}

test('the assistant suggests values for every Designer setting', () => {
  for (const { about } of featureCatalog()) {
    const choices = choicesFor(`I want to change ${about}. Ask me what I would like it to look like.`)
    expect(choices, about).not.toEqual([])
    expect(choices, about).not.toContain('What can you do?')
    expect(choices.filter((choice) => matchIntents(INTENTS, choice).length !== 1)).toEqual([])
  }
})
