import { textOr } from '#shared/records'
import { dataOf, sectionOf } from './design'
import { absent } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

const SPEEDS = ['slow', 'medium', 'fast']
const STAND_STILL = 'Let the moving text stand still'

/** The line of news that runs across the home page. */
export const movingTextWishes: Wish[] = [
  {
    like: ['Let the moving text run slower', 'Let the moving text run faster'],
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
    hears: ['moving text|announcement', 'stand still|stop'],
    beside: 'let|from|moving|running',
    fulfil: standStill,
  },
  {
    like: ['Let the announcement run across the screen'],
    hears: ['announcement', 'runs?|moves?|scrolls?|slides?'],
    beside: 'let|across|screen|through|along|by|itself',
    fulfil: runAcross,
  },
]

async function* standStill(asked: Asked): Fulfilment {
  const line = yield* sectionOf(asked, 'MarqueeText')
  if (!line && (yield* sectionOf(asked, 'AnnouncementBar'))) return { text: 'Your announcement stands still already.' }
  if (!line) return absent('moving text')
  const wrote = yield* putInPlace(asked, line.id, 'AnnouncementBar')
  return { text: 'The same words stand still now.', updated: 'Text that stands still', wrote }
}

async function* runAcross(asked: Asked): Fulfilment {
  const line = yield* sectionOf(asked, 'AnnouncementBar')
  if (!line) {
    const isRunning = yield* sectionOf(asked, 'MarqueeText')
    return isRunning ? { text: 'It runs across the screen already.', options: [STAND_STILL] } : absent('announcement')
  }
  const wrote = yield* putInPlace(asked, line.id, 'MarqueeText')
  return { text: `“${wrote}” runs across the screen now.`, updated: 'Text that moves', wrote }
}

/** A line that stands and one that runs are sections of two kinds. The new one has the place, the words and the colours. */
async function* putInPlace(asked: Asked, id: string, type: 'AnnouncementBar' | 'MarqueeText') {
  const { text, backgroundColor, textColor } = yield* dataOf(asked, id)
  const data = {
    text,
    ...(type === 'MarqueeText' && { iconPlacement: 'none' }),
    ...(backgroundColor ? { backgroundColor } : {}),
    ...(textColor ? { textColor } : {}),
  }
  yield* asked.use('add_block', { type, afterBlockId: id, data })
  yield* asked.use('remove_block', { blockId: id })
  return textOr(text)
}
