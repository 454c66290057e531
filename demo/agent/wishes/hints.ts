import { isOpposite, wishedIn } from '../refusals'
import { COLOUR } from './colour-names'
import { CHOICES } from './designer'
import { DID_YOU_MEAN, MEANT, type Row, rowFor, WHICH_WAY } from './reply-table'
import type { Reply } from './wish'

const offer = (about: string, ...options: string[]): Row => ({ about, reply: { text: WHICH_WAY, options } })
/** No more is clear than what it is about. */
const subject = (about: string, ...options: string[]): Row => ({ about, reply: { text: DID_YOU_MEAN, options } })
/** What the Designer offers for the same part. */
const part = (about: string, name: keyof typeof CHOICES) => subject(about, ...(CHOICES[name] ?? []))

/** What a longer sentence is about that no wish understands, and what to offer then. The first that finds its words counts. */
export const HINTS: readonly Row[] = [
  offer('^too much', 'Undo it', 'Minimal product cards', 'Calm the animations'),
  offer(
    '(?:more|some) (?:white )?(?:space|room|air)',
    'More room between the products',
    'More room around the home page',
  ),
  offer(
    '(?:our|my|the|a) new(?:est)? (?:\\p{L}+ )?(?:collection|line|range|season)',
    'Show my newest products in a row to swipe',
    'Add a row of products from one category',
    'Announce "The new collection is here"',
  ),
  offer('magazine|editorial|lookbook', 'Elegant headings', 'Bigger product pictures', 'Minimal product cards'),
  offer(
    'too (?:colou?rful|loud|bright|wild)|tone (?:\\p{L}+ )*down|calm(?:er)?|quieter',
    'Find colours that feel calm and natural',
    'Calm the animations',
  ),
  offer(
    "(?:can't|cannot|hard to|difficult to|not) read|contrast|(?:small|tiny) (?:text|letters|print|font)|glasses",
    'Bigger text',
    'Check my design for problems',
  ),
  offer(
    'product page .*(?:crowded|full|busy|long|much|messy|squashed)|(?:crowded|full|busy|too much) .*product page',
    'Fold up the product description',
    'Remove the related products',
    'Hide the tags on the product page',
  ),
  offer(
    '(?:home|page) .*(?:too (?:long|much|full|many)|scroll(?:s|ing)? less|shorter)|(?:too much|too many|fewer|less) .*(?:home|page)',
    'Hide the last section',
    'Hide the reviews',
    'Less white space on the home page',
  ),
  offer(
    'squashed|squeezed|cramped|too (?:tight|close)|on top of each other',
    'More room between the products',
    'More room around the home page',
  ),
  offer(
    '(?:room|space|distance|gaps?) between (?:the |my |our |all )?sections',
    'Leave more room below the banner',
    'Draw a thin line below the categories',
  ),
  offer('(?:call|rename|name) .*(?:menu|tab|button)s?', 'Rename a tab'),
  offer('popular|best[- ]?sell\\p{L}+', 'Add a section with my bestsellers', 'Move the products to the top'),
  offer(
    '(?:thing|stuff|bar|line) (?:at|on) (?:the )?top',
    'Hide the banner',
    'Hide the search bar',
    'Remove the festive header',
  ),
  offer(
    "(?:menu|tab|button|icon|cart|wishlist|search)s? .*(?:gone|missing|disappeared|vanished)|where(?: is|'s|s) (?:my|the) .+",
    'Undo it',
    'Show the search bar again',
    'Show the wishlist tab again',
  ),
  offer(
    'wishlist|favou?rites|(?:little )?hearts?',
    'Hide the wishlist tab',
    'Hide the hearts on the cards',
    'Show the wishlist tab again',
  ),
  offer('promises?|trust badges?', 'Remove the promises', 'Add trust badges with my own promises'),
  offer(
    'others? (?:also )?(?:bought|buy|like)|recommend(?:ations?|ed)?|goes (?:well )?with|similar products',
    'Offer products on sale in the cart',
    'Show the related products on the product page',
  ),
  {
    about: '(?:new|old|another) logo|logo .*(?:old|new one)|(?:draw|design|make) (?:me |us )?(?:a|the) (?:new )?logo',
    reply: {
      text: 'I don’t draw logos, but I put yours where it belongs. Do you have one as a picture?',
      options: ['Here is my logo', 'Show the name of my shop in the header'],
    },
  },
  {
    about:
      '(?:picture|photo|image)s? of (?:my|our)|(?:picture|photo|image|banner) .*(?:old|last year|new one|replace|another)|(?:replace|exchange|other|second|wrong) .*(?:banner|picture|photo)',
    reply: {
      text: 'Send me the new picture, and tell me where it goes. In the Designer you can exchange each one in its place.',
      options: ['Use it as a banner', 'Hide the banner'],
    },
  },
  offer(
    'categor(?:y|ies)',
    'Show only the categories that I choose',
    'Show the categories as pills',
    'Put the categories first',
  ),
  offer(
    'price (?:range|row)s?|budget|(?:under|below|up to) \\d+',
    'Let shoppers browse my products by price',
    'Sort my products by price, the cheapest first',
  ),
  offer(
    'first(?: thing|(?=[.!?]|$))|(?:at|to) the (?:very )?(?:top|beginning|start)|further (?:up|down)|swap|positions?|order of',
    'Show my newest products in a row to swipe',
    'Add a row of products from one category',
    'Move the products to the top',
  ),
  offer(
    'crowded|too (?:full|much|many)|more (?:white )?space|space between|less (?:stuff|things)|overloaded|messy|clutter(?:ed)?|calmer',
    'Minimal product cards',
    'Find colours that feel calm and natural',
    'Calm the animations',
  ),
  offer('animations?|mov(?:es|ing)|dizzy', 'Calm the animations', 'Stop the snow'),
  offer(
    'kids|children|bab(?:y|ies)|sweet|fun|party|celebrat\\w+|birthday|happ(?:y|ier)|sad|boring|cheerful|colou?rful|more colou?r',
    'Playful colours',
    'Confetti on the banner',
    'Make it look more modern',
  ),
  offer(
    'handmade|natural|earthy|like us|organic|cosy|warm(?:er)?|winter|autumn|flowers?|plants?',
    'Find colours that feel calm and natural',
    'I want warm colours',
    'Petals on the banner',
  ),
  offer(
    'cheap|like (?:the )?apple|high[- ]end|boutique|classy|stylish|modern|(?:every(?:one|body)|all the) (?:else|others)|every other|special|unique',
    'Make my app look premium',
    'Make it look more modern',
    'Glass tab bar',
  ),
  offer(
    "(?:what|how|don't know what) to (?:write|say)|help .*(?:words?|writ(?:e|ing)|text)|(?:words?|writing|text) .*help|not good at writing",
    'Write a push for my weekend sale',
    'Say in a few words who we are',
    'Announce "New things every Friday"',
  ),
  offer(
    'examples?|where (?:do|should) i (?:start|begin)',
    'Make my app look premium',
    'Playful colours',
    'Find colours that feel calm and natural',
  ),
  offer(
    'greet(?:ed|s|ing)?|welcome|(?<=[a-z] )hello',
    'Pop-up: Welcome to our new app',
    'Let the sign-in screen say “Good to see you”',
  ),
  part('search(?: bar| field)?', 'the search bar'),
  part('header|top bar', 'the top bar'),
  part('tabs?|menu|bottom bar', 'the bottom bar'),
  part('product page', 'the product page'),
  part('(?:cart|basket) page|in the (?:cart|basket)', 'the cart item cards'),
  part('(?:product )?cards?', 'the product card layout'),
  part('orders?', 'the order cards'),
  part('fonts?|letters|headings?|texts?', 'the fonts'),
  offer('icons?', 'Smaller icons in the header', 'Use one icon style everywhere', 'Show only icons in the bottom bar'),
  offer('border|frame', 'A frame around the categories', 'A light trail around the banner'),
  offer(
    '(?:our|my|the|some) new(?:est)? \\p{L}+',
    'Show my newest products in a row to swipe',
    'Introduce my newest product',
  ),
  // What it is about, when nothing else is clear.
  subject(
    'notifications?|push(?:es)?|messages?',
    'How do push notifications work?',
    'Write a push for my weekend sale',
  ),
  subject(
    'app ?store|google|apple|android|iphones?|launch|publish|live',
    'How do I publish my app?',
    'Is my app live yet?',
  ),
  subject(
    'pictures?|photos?|images?|gallery|lookbook',
    'Show the product pictures as a gallery',
    'Make a video banner',
    'Find a free photo of a table',
  ),
  subject(
    'products?|items|shop(?:ping)?|sell',
    'Show my newest products in a row to swipe',
    'Show all my products in a grid',
    'Add a row of products from one category',
  ),
  subject('sections?|home ?page', 'Which sections can I add?', 'How is my app designed right now?'),
]

const COLOURS = rowFor([
  subject(
    'colou?rs?|red|pink|green|blue|yellow|orange|purple|brown|gr[ea]y|beige|gold',
    'Change the colours',
    'Change the background',
    'Find colours that feel calm and natural',
  ),
])

const COLOUR_SAID = new RegExp(`\\b${COLOUR}(?!\\w)`, 'gi')
const hintByWords = rowFor(HINTS)

/** Never the opposite of what was said. */
export function hintFor(message: string): Reply | undefined {
  const colour = colourIn(message)
  const hint =
    hintByWords(wishedIn(message)) ??
    (colour ? inColour(colour) : undefined) ??
    hintByWords(message) ??
    COLOURS(message)
  if (!hint?.options) return hint
  const options = hint.options.filter((option) => !isOpposite(option, message))
  const [only] = options
  if (only && options.length === 1 && hint.text === WHICH_WAY) return { text: MEANT, yes: only }
  return only ? { ...hint, options } : undefined
}

const inColour = (colour: string): Reply => ({
  text: `What should be ${colour}? Nothing is changed yet.`,
  options: [`Make the buttons ${colour}`, `Make the background ${colour}`, `Make the header ${colour}`],
})

const colourIn = (message: string) => [...wishedIn(message).matchAll(COLOUR_SAID)].at(-1)?.[1]?.toLowerCase()

/** Who wants red is not offered an example in green. */
export function colourFilter(message: string): (offer: string) => boolean {
  const colour = colourIn(message)
  return (offer) => !colour || (colourIn(offer) ?? colour) === colour
}
