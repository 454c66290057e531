import { recordsIn, textOr } from '#shared/records'
import type { Wish } from './wish'

/** Intents for the ideas that the chat suggests, and for the details that the merchant then provides. */
export const suggestedWishes: Wish[] = [
  {
    like: [
      'Design the voice search sheet in my brand colours with the animated orb mic and a friendly hint.',
      'A voice search sheet',
    ],
    hears: ['voice search sheet'],
    beside: 'design|brand|colou?rs|animated|orb|mic|friendly|hint',
    call: 'set_header_search',
    with: { search: { voiceSheet: { enabled: true, animation: 'orb', hint: 'Say what you are looking for' } } },
    says: 'Who taps the microphone sees their words appear as they speak.',
    updated: 'Voice search',
  },
  {
    like: [
      'Add a shoppable video section to the home page. Ask me for the video links and which product each one opens.',
      'Shoppable videos',
    ],
    hears: ['shoppable videos?(?: section)?'],
    beside: 'home|page|ask me for the video links and which product each one opens',
    answer: {
      text: 'Which video, and which product does it open? Write “Video”, its link, “opens” and the product.',
    },
  },
  {
    like: ['Video https://media.example/mornings.mp4 opens Morning mug'],
    hears: [/\bvideo:? (https:\/\/\S+) (?:opens|shows|for) ([^.]+)/i],
    async *fulfil({ said: [videoUrl, name = ''], use: callTool }) {
      const { products } = yield* callTool('get_catalog', { search: name })
      const names = recordsIn(products).map((product) => textOr(product.name))
      const product = recordsIn(products)[names.findIndex((one) => one.toLowerCase() === name.trim().toLowerCase())]
      if (!product) {
        return {
          text: `Your store has no product called “${name}”, so nothing was changed.`,
          options: names.slice(0, 3).map((one) => `Video ${videoUrl} opens ${one}`),
        }
      }
      const videos = [{ videoUrl, linkType: 'product', linkValue: textOr(product.id) }]
      yield* callTool('add_block', { type: 'ShoppableVideo', data: { videos } })
      return { text: `Your video plays on the home page and opens ${textOr(product.name)}.`, updated: 'Video' }
    },
  },
]
