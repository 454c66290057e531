import { textOr } from '#shared/records'
import { dataOf, sectionOf } from './design'
import { missingSectionReply } from './section-names'
import type { Fulfilment, Wish, WishContext } from './wish'

const STOP_REQUEST = 'Let the moving text stand still'

/** Intents for the line of news that scrolls across the home page. */
export const movingTextWishes: Wish[] = [
  {
    like: [STOP_REQUEST],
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

async function* standStill(context: WishContext): Fulfilment {
  const line = yield* sectionOf(context, 'MarqueeText')
  if (!line && (yield* sectionOf(context, 'AnnouncementBar')))
    return { text: 'Your announcement stands still already.' }
  if (!line) return missingSectionReply('moving text')
  const wrote = yield* putInPlace(context, line.id, 'AnnouncementBar')
  return { text: 'The same words stand still now.', updated: 'Text that stands still', wrote }
}

async function* runAcross(context: WishContext): Fulfilment {
  const line = yield* sectionOf(context, 'AnnouncementBar')
  if (!line) {
    const isRunning = yield* sectionOf(context, 'MarqueeText')
    return isRunning
      ? { text: 'It runs across the screen already.', options: [STOP_REQUEST] }
      : missingSectionReply('announcement')
  }
  const wrote = yield* putInPlace(context, line.id, 'MarqueeText')
  return { text: `“${wrote}” runs across the screen now.`, updated: 'Text that moves', wrote }
}

/**
 * Replaces a still line of news with a moving one, or the other way round. They are different section types, so a new
 * section takes over the position, the text and the colours.
 */
async function* putInPlace(context: WishContext, id: string, type: 'AnnouncementBar' | 'MarqueeText') {
  const { text, backgroundColor, textColor } = yield* dataOf(context, id)
  const data = {
    text,
    ...(type === 'MarqueeText' && { iconPlacement: 'none' }),
    ...(backgroundColor ? { backgroundColor } : {}),
    ...(textColor ? { textColor } : {}),
  }
  yield* context.use('add_block', { type, afterBlockId: id, data })
  yield* context.use('remove_block', { blockId: id })
  return textOr(text)
}
