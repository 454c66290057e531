import { filterRecords, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { capitalize, designOf } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'

const QUOTED_TEXT_CAPTURE = /["“]([^"”]{2,60})["”]/

/** The icons in the row, with the pages that they open. */
const ICON_ROW_LINKS = [
  { icon: 'lucide:search', label: 'Search', target: 'Search' },
  { icon: 'lucide:layout-grid', label: 'Categories', target: 'Categories' },
  { icon: 'lucide:heart', label: 'Wishlist', target: 'Wishlist' },
  { icon: 'lucide:shopping-bag', label: 'Cart', target: 'Cart' },
]

/** Intents for details of the header, the tab bar, the sign-in screens and the icons. */
export const detailIntents: Intent[] = [
  {
    examples: ['Show my shop’s name in the header'],
    requiredPatterns: ['name', 'header|at the top|on top'],
    beside: 'show|instead|logo',
    async *fulfil({ callTool }) {
      const { store } = yield* callTool('get_app_design')
      const title = stringOrEmpty(recordOrEmpty(store).name)
      const header = { showLogo: false, showTitle: true, title }
      yield* callTool('update_screen', { screen: 'home', settings: { header } })
      return { text: `“${title}” stands at the top of your app.`, updated: 'Name in the header' }
    },
  },
  {
    examples: ['The name at the top should be Reed & Clay', 'Change the name in the header to “Reed & Clay”'],
    requiredPatterns: [
      /\b(?:shop |store )?name (?:at the top|on top|in the header) (?:should (?:be|say|read)|to|is|into) ["“]?([^"”.,]{2,30}?)["”]?(?:,? (?:and )?not [^.,]+)?(?=[.!]*$)/i,
    ],
    async *fulfil({ captures: [title = ''], callTool }) {
      const header = { showLogo: false, showTitle: true, title }
      yield* callTool('update_screen', { screen: 'home', settings: { header } })
      return {
        text: `“${title}” stands at the top of your app. The name under its icon is on the App details tab.`,
        updated: 'Name in the header',
      }
    },
  },
  {
    examples: ['Put my logo in the middle', 'Put my logo on the left', 'Centre the logo'],
    requiredPatterns: ['logo', '(middle|centre)|left'],
    call: 'update_screen',
    with: (middle) => ({
      screen: 'home',
      settings: { header: { layout: middle ? 'profileCenter' : 'logoLeftIcons', showLogo: true } },
    }),
    reply: (middle) => `Your logo stands ${middle ? 'in the middle' : 'on the left'} at the top of your app.`,
    updated: (middle) => `Logo ${middle ? 'in the middle' : 'on the left'}`,
  },
  {
    examples: ['Put my logo on the right'],
    requiredPatterns: ['logo', 'right'],
    answer: {
      text: 'The cart has its place on the right. Your logo can stand on the left or in the middle.',
      options: ['Put my logo in the middle', 'Put my logo on the left'],
    },
  },
  {
    examples: ['Show the logo again'],
    requiredPatterns: ['show', 'logo'],
    call: 'update_screen',
    with: { screen: 'home', settings: { header: { showLogo: true } } },
    reply: 'Your logo stands at the top of your app.',
    updated: 'Logo shown',
    next: ['Another colour for the header', 'Change the logo in the header'],
  },
  {
    examples: ['Hide the logo'],
    requiredPatterns: ['hide|remove', 'logo'],
    answer: { text: 'The name of your shop can stand there instead.', yes: 'Show my shop’s name in the header' },
  },
  {
    examples: ['Put the wishlist icon in the header', 'Put the search icon in the header'],
    requiredPatterns: ['(wishlist|search) icon', 'header'],
    call: 'update_screen',
    with: (name) => {
      const icon = name.toLowerCase()
      const rightIcons = [
        { icon, target: capitalize(icon) },
        { icon: 'cart', target: 'Cart' },
      ]
      return { screen: 'home', settings: { header: { layout: 'logoLeftIcons', rightIcons } } }
    },
    reply: (icon) => `The ${icon.toLowerCase()} is one tap away, beside the cart at the top.`,
    updated: (icon) => `${capitalize(icon.toLowerCase())} in the header`,
  },
  {
    examples: ['Make the search bar say “Find it here”'],
    requiredPatterns: ['search bar', 'says?', QUOTED_TEXT_CAPTURE],
    call: 'update_screen',
    with: (placeholder) => ({ screen: 'home', settings: { search: { placeholderMode: 'single', placeholder } } }),
    reply: (placeholder) => `The search bar says “${placeholder}”.`,
    updated: 'Search bar text',
  },
  {
    examples: ['Show only icons in the bottom bar', 'Hide the labels in the tab bar'],
    requiredPatterns: [
      'only icons|icons only|(?:hide|remove|no|without)(?: the)? (?:labels|words|names|text)',
      'bottom bar|tab bar|tabs',
    ],
    beside: 'show|hide|labels|words|and',
    call: 'set_tab_bar',
    with: { patch: { labelMode: 'never' } },
    reply: 'The bottom bar has icons alone, without words.',
    updated: 'Icons in the bottom bar',
  },
  {
    examples: ['Show the latest order above the bottom bar', 'Hide the latest-order strip'],
    requiredPatterns: ['(show|hide)', 'latest[- ]order(?: strip)?'],
    beside: 'above|bottom bar',
    call: 'set_tab_bar',
    with: (verb) => ({ patch: { recentOrderStrip: { enabled: verb.toLowerCase() === 'show' } } }),
    reply: (verb) =>
      verb.toLowerCase() === 'show'
        ? 'Above the bottom bar shoppers see how far their open order is.'
        : 'The strip with the latest order is gone.',
    updated: 'Latest order',
  },
  {
    examples: ['Make the sign-in screen say “Good to see you”', 'Make the sign-up screen say “Join us”'],
    requiredPatterns: [/\b(sign-in|login|sign-up|register) (?:screen|page) says? ["“]([^"”]{2,60})["”]/i],
    call: 'set_copy',
    with: (screen, text) => ({
      entries: { [/^(?:sign-up|register)$/i.test(screen) ? 'auth.register' : 'auth.welcomeBack']: text },
    }),
    reply: (screen, text) => `The ${screen.toLowerCase()} screen says “${text}”.`,
    updated: (screen) => `Words of the ${screen.toLowerCase()} screen`,
  },
  {
    examples: ['Make the heading on the sign-in screen larger'],
    requiredPatterns: ['heading', '(?:sign-in|login) (?:screen|page)', 'larger?|big(?:ger)?'],
    call: 'set_auth_screens',
    with: { patch: { stage: { heading: { size: 36, weight: 800 } } } },
    reply: 'The heading greets shoppers in large letters.',
    updated: 'Heading of the sign-in screen',
  },
  {
    examples: ['Make the suggestion cards in the cart rounder'],
    requiredPatterns: ['suggestions?(?: cards)? in the cart', 'round(?:er)?(?: cards)?'],
    call: 'set_cart_sections',
    with: { patch: { recommended: { show: true, look: { card: { radius: 22 } } } } },
    reply: 'The suggestions in the cart stand on round cards.',
    updated: 'Cards of the suggestions',
  },
  {
    examples: ['Suggest products on sale in the cart'],
    requiredPatterns: ['offer|suggest', 'products on sale', 'in the cart'],
    call: 'set_cart_sections',
    with: { patch: { deals: { show: true, source: 'sale' } } },
    reply: 'Who opens the cart sees what is on sale in your shop.',
    updated: 'Products on sale in the cart',
  },
  {
    examples: ['Turn off the wishlist row in the cart'],
    requiredPatterns: ['turn off', 'wishlist row', 'in the cart'],
    call: 'set_cart_sections',
    with: { patch: { wishlist: { show: false } } },
    reply: 'The cart does without the row from the wishlist.',
    updated: 'No wishlist in the cart',
  },
  {
    examples: ['Add a row of icons that link to pages in my app'],
    requiredPatterns: ['row of icons'],
    beside: 'lead|through|link|home|pages?',
    fulfil: addIconRow,
  },
  {
    examples: ['Use one icon style everywhere'],
    requiredPatterns: ['one icon style|same icon style'],
    beside: 'everywhere',
    fulfil: unifyIconStyle,
  },
  {
    examples: ['Filled icons in the tab bar', 'Outlined icons in the tab bar'],
    requiredPatterns: ['(filled|solid)|outlined?|thin(?:ner)?', 'icons', 'tab bar|bottom bar'],
    async *fulfil(context) {
      const isFilled = Boolean(context.captures[0])
      yield* setTabIconStyle(context, isFilled ? '' : '-outline')
      return { text: `The icons at the bottom are ${isFilled ? 'filled' : 'outlined'} now.`, updated: 'Icon style' }
    },
  },
  {
    examples: ['Remove the heart at the top', 'Hide the cart icon in the header'],
    requiredPatterns: ['hide|remove|delete', '(heart|wishlist|cart)(?: icon)?', 'at the top|header|top bar'],
    fulfil: removeHeaderIcon,
  },
  {
    examples: ['Put a photo of linen behind my home page'],
    requiredPatterns: [/\bphoto of (?:an? |the |some )?([\p{L}-]+(?: [\p{L}-]+)?) behind\b/iu, 'home(?: page)?'],
    beside: 'free|quiet',
    fulfil: setBackgroundPhoto,
  },
]

async function* removeHeaderIcon(context: IntentContext): Fulfilment {
  const name = (context.captures[0] ?? '').toLowerCase()
  const icon = name === 'cart' ? name : 'wishlist'
  const currentIcons = filterRecords(recordOrEmpty(recordOrEmpty((yield* designOf(context)).home).header).rightIcons)
  const rightIcons = currentIcons.filter((one) => one.icon !== icon)
  if (rightIcons.length === currentIcons.length) return { text: `The bar at the top of your home page has no ${name}.` }
  yield* context.callTool('update_screen', { screen: 'home', settings: { header: { rightIcons } } })
  return { text: `The ${name} is gone from the bar at the top.`, updated: `No ${name} at the top` }
}

async function* addIconRow(context: IntentContext): Fulfilment {
  const color = stringOrEmpty(recordOrEmpty((yield* designOf(context)).colors).primary)
  const children: unknown[] = []
  for (const { icon, label, target } of ICON_ROW_LINKS) {
    const { url } = yield* context.callTool('use_icon', { icon, color, strokeWidth: 1.5 })
    children.push({
      type: 'Container',
      flex: 1,
      align: 'center',
      gap: 6,
      action: { type: 'screen', target },
      pressEffect: 'scale',
      children: [
        { type: 'Image', uri: url, width: 28, height: 28, fit: 'contain' },
        { type: 'Text', text: label, size: 12, align: 'center' },
      ],
    })
  }
  const root = { type: 'Container', direction: 'row', gap: 8, padding: 16, children }
  yield* context.callTool('add_layout_block', { screen: 'home', root, position: 1 })
  return { text: 'Four icons in your colour lead through your app.', updated: 'Row of icons' }
}

async function* setTabIconStyle(context: IntentContext, style: '' | '-outline') {
  const tabs = filterRecords(recordOrEmpty((yield* designOf(context)).bottomTabs).tabs).map(({ id, icon }) => ({
    id: stringOrEmpty(id),
    icon: `${stringOrEmpty(icon).replace(/-(?:outline|sharp)$/, '')}${style}`,
  }))
  if (tabs.length > 0) yield* context.callTool('update_bottom_tabs', { tabs })
}

/** Uses outlined icons everywhere, as the tabs may mix outlined and filled ones. */
async function* unifyIconStyle(context: IntentContext): Fulfilment {
  yield* setTabIconStyle(context, '-outline')
  yield* context.callTool('set_header_search', { header: { iconStyle: 'none' } })
  return {
    text: 'The icons at the top and at the bottom are drawn alike now.',
    unchanged: 'The icons at the top and at the bottom are drawn alike already, in thin lines.',
    updated: 'Icon style',
    options: ['Filled icons in the tab bar'],
  }
}

async function* setBackgroundPhoto({ captures: [subject = ''], callTool }: IntentContext): Fulfilment {
  const { photos } = yield* callTool('search_photos', { query: subject, orientation: 'any' })
  // Skips photos that require a credit, which would be a line of text on top of the whole page.
  const photo = filterRecords(photos).find(({ needsCredit }) => needsCredit !== true)
  if (!photo) return { text: `I found no free photo of “${subject}” that may stand without a name under it.` }
  yield* callTool('set_background', {
    scope: { page: 'home' },
    background: { type: 'image', uri: photo.url, overlayColor: '#ffffff', overlayOpacity: 0.8 },
  })
  return {
    text: `“${stringOrEmpty(photo.title)}” lies softly behind your home page.`,
    updated: 'Photo behind the home page',
  }
}
