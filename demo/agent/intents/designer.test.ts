import { expect, test } from 'vitest'
import { featureCatalog } from '../../../src/main/assistant/designer/features'
import { matchIntents } from '../intent-matching'
import { INTENTS } from './index'

/** The options that the assistant offers for a sentence, which must not match more than one intent. */
function getOptions(sentence: string): readonly string[] {
  const [match, ...others] = matchIntents(INTENTS, sentence)
  expect(others, sentence).toEqual([])
  if (!match || !('answer' in match.intent)) return []
  const { answer } = match.intent
  return (answer instanceof Function ? answer(...match.captures) : answer).options ?? []
}

test('the assistant suggests values for every Designer setting', () => {
  for (const { about } of featureCatalog()) {
    const options = getOptions(`I want to change ${about}. Ask me what I would like it to look like.`)
    expect(options, about).not.toEqual([])
    expect(options, about).not.toContain('What can you do?')
    expect(options.filter((option) => matchIntents(INTENTS, option).length !== 1)).toEqual([])
  }
})
