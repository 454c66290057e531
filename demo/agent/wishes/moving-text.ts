import { dataOf, sectionOf } from './design'
import { absent } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

const SPEEDS = ['slow', 'medium', 'fast']
const STAND_STILL = 'Let the moving text stand still'

/** The line of news that runs across the home page. */
export const movingTextWishes: Wish[] = [
  {
    like: ['Let the moving text run more slowly', 'Let the moving text run faster'],
    hears: ['moving text', 'run', '(?:more )?slow(?:ly|er)|(faster)'],
    beside: 'let',
    async *fulfil(asked) {
      const isFaster = Boolean(asked.said[0])
      const line = yield* sectionOf(asked, 'MarqueeText')
      if (!line) return absent('moving text')
      const now = SPEEDS.indexOf(String((yield* dataOf(asked, line.id)).speed ?? 'medium'))
      const speed = SPEEDS[now + (isFaster ? 1 : -1)]
      if (!speed && isFaster) return { text: 'It runs as fast as it can.' }
      if (!speed) return { text: 'It runs as slowly as it can. Shall it stand still?', yes: STAND_STILL }
      yield* asked.use('update_block', { blockId: line.id, data: { speed } })
      return {
        text: `The moving text runs ${isFaster ? 'faster' : 'more slowly'} now.`,
        updated: 'Pace of the moving text',
      }
    },
  },
  {
    like: [STAND_STILL],
    hears: ['moving text', 'stand still|stop'],
    beside: 'let',
    fulfil: standStill,
  },
]

/** A line that stands is a section of another kind, in the same place and colours. */
async function* standStill(asked: Asked): Fulfilment {
  const line = yield* sectionOf(asked, 'MarqueeText')
  if (!line) return absent('moving text')
  const { text, backgroundColor, textColor } = yield* dataOf(asked, line.id)
  const data = { text, ...(backgroundColor ? { backgroundColor } : {}), ...(textColor ? { textColor } : {}) }
  yield* asked.use('add_block', { type: 'AnnouncementBar', afterBlockId: line.id, data })
  yield* asked.use('remove_block', { blockId: line.id })
  return { text: 'The same words stand still now.', updated: 'Text that stands still' }
}
