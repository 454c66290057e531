import { stringOrEmpty } from '#shared/records'
import { findSectionByType, loadSectionSettings } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { missingSectionReply } from './section-names'

const STOP_REQUEST = 'Let the moving text stand still'

/** Intents for the line of news that scrolls across the home page. */
export const movingTextIntents: Intent[] = [
  {
    examples: [STOP_REQUEST],
    requiredPatterns: ['moving text|announcement', 'stand still|stop'],
    beside: 'let|from|moving|running',
    fulfil: stopMovingText,
  },
  {
    examples: ['Let the announcement run across the screen'],
    requiredPatterns: ['announcement', 'runs?|moves?|scrolls?|slides?'],
    beside: 'let|across|screen|through|along|by|itself',
    fulfil: startMovingText,
  },
]

async function* stopMovingText(context: IntentContext): Fulfilment {
  const line = yield* findSectionByType(context, 'MarqueeText')
  if (!line && (yield* findSectionByType(context, 'AnnouncementBar')))
    return { text: 'Your announcement stands still already.' }
  if (!line) return missingSectionReply('moving text')
  const writtenText = yield* replaceLine(context, line.id, 'AnnouncementBar')
  return { text: 'The same words stand still now.', updated: 'Text that stands still', writtenText }
}

async function* startMovingText(context: IntentContext): Fulfilment {
  const line = yield* findSectionByType(context, 'AnnouncementBar')
  if (!line) {
    const isRunning = yield* findSectionByType(context, 'MarqueeText')
    return isRunning
      ? { text: 'It runs across the screen already.', options: [STOP_REQUEST] }
      : missingSectionReply('announcement')
  }
  const writtenText = yield* replaceLine(context, line.id, 'MarqueeText')
  return { text: `“${writtenText}” runs across the screen now.`, updated: 'Text that moves', writtenText }
}

/**
 * Replaces a still line of news with a moving one, or the other way round. They are different section types, so a new
 * section takes over the position, the text and the colours.
 */
async function* replaceLine(context: IntentContext, id: string, type: 'AnnouncementBar' | 'MarqueeText') {
  const { text, backgroundColor, textColor } = yield* loadSectionSettings(context, id)
  const data = {
    text,
    ...(type === 'MarqueeText' && { iconPlacement: 'none' }),
    ...(backgroundColor ? { backgroundColor } : {}),
    ...(textColor ? { textColor } : {}),
  }
  yield* context.callTool('add_block', { type, afterBlockId: id, data })
  yield* context.callTool('remove_block', { blockId: id })
  return stringOrEmpty(text)
}
