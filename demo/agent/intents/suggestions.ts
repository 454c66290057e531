import { filterRecords, stringOrEmpty } from '#shared/records'
import type { Intent } from './intent'

/** Intents for the ideas that the chat suggests, and for the details that the merchant then provides. */
export const suggestedIntents: Intent[] = [
  {
    examples: [
      'Design the voice search sheet in my brand colours with the animated orb mic and a friendly hint.',
      'A voice search sheet',
    ],
    requiredPatterns: ['voice search (?:sheet|panel)'],
    beside: 'design|brand|colou?rs|animated|orb|mic|friendly|hint',
    call: 'set_header_search',
    with: { search: { voiceSheet: { enabled: true, animation: 'orb', hint: 'Say what you are looking for' } } },
    reply: 'Who taps the microphone sees their words appear as they speak.',
    updated: 'Voice search',
  },
  {
    examples: [
      'Add a shoppable video section to the home page. Ask me for the video links and which product each one opens.',
      'Shoppable videos',
    ],
    requiredPatterns: ['shoppable videos?(?: section)?'],
    beside: 'home|page|ask me for the video links and which product each one opens',
    answer: {
      text: 'Which video, and which product does it open? Write “Video”, its link, “opens” and the product.',
    },
  },
  {
    examples: ['Video https://media.example/mornings.mp4 opens Morning mug'],
    requiredPatterns: [/\bvideo:? (https:\/\/\S+) (?:opens|shows|for) ([^.]+)/i],
    async *fulfil({ captures: [videoUrl, name = ''], callTool }) {
      const { products } = yield* callTool('get_catalog', { search: name })
      const found = filterRecords(products).map((one) => ({ id: stringOrEmpty(one.id), name: stringOrEmpty(one.name) }))
      const product = found.find((one) => one.name.toLowerCase() === name.trim().toLowerCase())
      if (!product) {
        return {
          text: `Your store has no product called “${name}”, so nothing was changed.`,
          options: found.slice(0, 3).map((one) => `Video ${videoUrl} opens ${one.name}`),
        }
      }
      const videos = [{ videoUrl, linkType: 'product', linkValue: product.id }]
      yield* callTool('add_block', { type: 'ShoppableVideo', data: { videos } })
      return { text: `Your video plays on the home page and opens ${product.name}.`, updated: 'Video' }
    },
  },
]
