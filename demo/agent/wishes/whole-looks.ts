import type { Wish } from './wish'

/** Wishes for the app as a whole that are no redesign: a few changes that go well together. */
export const wholeLookWishes: Wish[] = [
  {
    like: ['Design my app from my website', 'Make the app look like my website'],
    hears: ['website'],
    beside: 'design|looks?',
    async *fulfil({ use }) {
      yield* use('theme_from_banner')
      return {
        text: 'The demo can’t read your website, so I took the colours of your own banner for the home page.',
        updated: 'Colours of the banner',
        options: ['Make my app look premium', 'Add a countdown'],
      }
    },
  },
  {
    like: ['Make my app look premium', 'More elegant, please', 'I want it to look luxurious'],
    hears: ['premium|elegant|luxurious|luxury'],
    beside: 'more|looks?',
    async *fulfil({ use }) {
      yield* use('set_typography', { patch: { roles: { heading: { family: 'Abril Fatface', weight: '400' } } } })
      yield* use('set_cards', { patch: { layout: 'minimal', shadow: false, borderWidth: 0 } })
      yield* use('set_header_search', { header: { borderWidth: 0 } })
      return {
        text: 'Calm cards, headings like in a magazine, and no line that isn’t needed: your products do the talking.',
        updated: 'Headings · Product cards · Top bar',
        options: ['Glass tab bar', 'Make it dark'],
      }
    },
  },
]
