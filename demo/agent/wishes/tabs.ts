import { bottomTabs, designOf } from './design'
import type { Wish } from './wish'

/** The tabs at the foot of the store's app. */
export const tabWishes: Wish[] = [
  {
    like: ['Rename the wishlist tab to Favourites', 'Rename Home to Start', 'Rename a tab'],
    hears: [/\brename\b(?: (?:the )?(.+?)(?: tab)? (?:to|into) ["“]?([^"”.]+)["”]?)?/i],
    beside: 'tabs?|bottom|bar',
    async *fulfil(asked) {
      const [old = '', label = ''] = asked.said
      const tabs = bottomTabs(yield* designOf(asked))
      const tab = tabs.find((known) => known.label.toLowerCase() === old.toLowerCase())
      if (!tab) {
        const names = tabs.map((known) => known.label)
        return {
          text: `Which tab, and what should it say? You have ${names.join(', ')}.`,
          options: [`Rename ${names[0] ?? 'Home'} to Start`],
        }
      }
      yield* asked.use('update_bottom_tabs', { tabs: [{ id: tab.id, label }] })
      return { text: `The ${tab.label} tab says “${label}” now.`, updated: `Tab ${label}` }
    },
  },
]
