import type { Suggestion } from '#shared/assistant'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { getPageSectionLists, type SavedSection } from './saved-sections'

interface Idea extends Omit<Suggestion, 'kind'> {
  /** Whether the design lacks this feature, so that the idea can be suggested. */
  isMissing: (design: JsonRecord, home: readonly SavedSection[]) => boolean
}

/** Suggests features that the store's app does not have yet. */
export function ideaSuggestions(theme: StoreTheme): Suggestion[] {
  const design = recordOrEmpty(theme.design)
  const home = getPageSectionLists(theme).find(({ page }) => page === 'home')?.sections ?? []
  return IDEAS.filter(({ isMissing }) => isMissing(design, home)).map(({ id, title, why, prompt }) => ({
    id,
    kind: 'idea',
    title,
    why,
    prompt,
  }))
}

const hasEffects = ({ data }: SavedSection) => Boolean(recordOrEmpty(data.sectionStyle).effects)

const IDEAS: readonly Idea[] = [
  {
    id: 'idea-plus-add',
    title: 'Add to cart with a quick + button',
    why: 'A small round + on the product image, like the quick-commerce apps: shorter cards, one tap to add.',
    prompt:
      'Change the product cards to use a small round + add button on the bottom-right of the image, and hide the variation swatches.',
    isMissing: ({ cards }) => (recordOrEmpty(cards).addButton || 'full') === 'full',
  },
  {
    id: 'idea-drop-banner',
    title: 'Offer banner that drops from the top bar',
    why: 'It slides down for a few seconds and goes back, so it catches the eye without taking space.',
    prompt:
      'Add an offer banner that drops down from the top bar on the home page for a few seconds and slides back. Ask me for the offer text first.',
    isMissing: ({ header }) => !recordOrEmpty(header).dropBanner,
  },
  {
    id: 'idea-voice',
    title: 'Voice button beside the search bar',
    why: 'A separate round mic next to the search bar, as in the big shopping apps.',
    prompt: 'Put a separate round voice button beside the home search bar.',
    isMissing: ({ search }) => recordOrEmpty(recordOrEmpty(search).voiceIcon).placement !== 'beside',
  },
  {
    id: 'idea-icons',
    title: 'Gently animate the top-bar icons',
    why: 'A soft pulse on the cart and search icons draws attention without nagging.',
    prompt: 'Make the top bar icon buttons animate gently.',
    isMissing: ({ header }) => (recordOrEmpty(header).iconAnimation || 'none') === 'none',
  },
  {
    id: 'idea-video',
    title: 'Add shoppable video reels',
    why: 'Short videos that open a product; shoppers watch them more than static banners.',
    prompt:
      'Add a shoppable video section to the home page. Ask me for the video links and which product each one opens.',
    isMissing: (_, home) => !home.some(({ type }) => type === 'ShoppableVideo'),
  },
  {
    id: 'idea-trail',
    title: 'Light up your top banner',
    why: 'A slow light runs round its edge with a few sparkles: the first thing shoppers see feels alive.',
    prompt: 'Add a slow gold light trail around my top banner, with a few sparkles, in my brand colours.',
    isMissing: (_, home) => !home.some(hasEffects),
  },
  {
    id: 'idea-frame',
    title: 'Frame a section like a festival window',
    why: 'String lights, a palace arch or gold filigree around one section, animated, make it the star of the page.',
    prompt:
      'Put an animated frame around my categories section that suits my brand (string lights, a palace arch or gold filigree), and keep it clear of the words.',
    isMissing: (_, home) => !home.some(hasEffects),
  },
  {
    id: 'idea-login',
    title: 'Make the sign-in screen a showcase',
    why: 'A wall of your own products gliding behind the form, on a glass panel, turns signing in into browsing.',
    prompt:
      'Redesign my login and create account screens: a gliding wall of my own products behind the form, the form on a glass panel in my brand colours, and a big heading that fades in.',
    isMissing: ({ screens }) => !isRecord(recordOrEmpty(recordOrEmpty(screens).login).stage),
  },
  {
    id: 'idea-voice-sheet',
    title: 'A designed voice search sheet',
    why: 'When shoppers tap the mic, a sheet rises with an animated mic and their words appearing live.',
    prompt: 'Design the voice search sheet in my brand colours with the animated orb mic and a friendly hint.',
    isMissing: ({ search }) => !recordOrEmpty(search).voiceSheet,
  },
  {
    id: 'idea-trust',
    title: 'Show customer trust on the home page',
    why: 'Reviews and trust badges raise orders.',
    prompt:
      'Add a trust section (customer reviews or trust badges) to the home page, using only real text I give you; ask me for it.',
    isMissing: (_, home) => !home.some(({ type }) => type === 'Testimonials'),
  },
]
