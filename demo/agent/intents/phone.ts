import { filterRecords, recordOrEmpty, stringOrEmpty, tryParseJson } from '#shared/records'
import { isAgreement } from '../../../src/main/assistant/gates/yes-and-no'
import { type AppTextKey, createTextLookup } from '../../store-app/look/texts'
import { EMAIL_PATTERN, TEST_LOGIN_REQUEST_PREFIX } from './addresses'
import { designOf } from './design'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'

const TEST_ORDER_REQUEST = 'Place a test order'
const TEST_ORDER_CONFIRMATION = 'Yes, place a test order'
const TEST_LOGIN_OFF_REQUEST = 'Turn the test login off'

const TEST_LOGIN_QUESTION: Reply = {
  text: 'Which e-mail address shall the test shopper have? They sign in with a fixed code, until you turn it off.',
  completes: `${TEST_LOGIN_REQUEST_PREFIX} …`,
}

/** The values that the assistant enters into the checkout form, by the label of the field. */
const CHECKOUT_VALUES: readonly (readonly [label: AppTextKey, value: string])[] = [
  ['pay.name', 'Test Shopper'],
  ['pay.street', '12 Example Street'],
  ['pay.postcode', '10115'],
  ['pay.city', 'Berlin'],
  ['pay.phone', '030 1234'],
]

const OVERLAYS: Readonly<Record<string, { id: string; request: string }>> = {
  popup: { id: 'popup', request: 'Make a pop-up banner for my store' },
  splash: { id: 'splash', request: 'Make a splash screen for my app' },
  'offer banner': { id: 'dropBanner', request: 'Make a drop-in offer banner for my store' },
}

/** The ids of the pages that the phone can show, keyed by the name that merchants use. */
const PAGE_IDS: Readonly<Record<string, string>> = {
  home: 'home',
  product: 'productDetails',
  category: 'categoryPage',
  categories: 'categories',
  cart: 'cart',
  wishlist: 'wishlist',
  profile: 'profile',
  account: 'profile',
  orders: 'orders',
  login: 'login',
}

/** Intents for which the assistant checks the phone, or uses the store's app like a shopper. */
export const phoneIntents: Intent[] = [
  {
    examples: ['Look at all pages', 'Check every page of my app', 'Look over all the pages, please'],
    requiredPatterns: ['look|check', 'all|every', 'pages?'],
    beside: 'over|through|design',
    fulfil: checkAllPages,
  },
  {
    examples: ['Show the splash screen', 'Show me the pop-up', 'Show my offer banner'],
    requiredPatterns: ['show', /\b(pop-?up|splash|offer banner)\b/i],
    beside: 'screen|again',
    async *fulfil({ captures: [name = ''], callTool }) {
      const overlay = OVERLAYS[name.toLowerCase().replace('-', '')]
      const { ok } = yield* callTool('show_in_preview', { what: overlay?.id })
      if (ok === true) return { text: 'There it is, on the phone.' }
      return { text: 'Your store has none yet.', options: overlay && [overlay.request] }
    },
  },
  {
    examples: ['Show me the cart', 'Open the product page', 'Show the home screen'],
    // Doesn't match "show the categories again", which is about the section on the home page.
    requiredPatterns: [
      '(?<!\\bwhat does .*)show(?! (?:the |my |our )?categories(?! (?:page|screen)))|open|see',
      `(${Object.keys(PAGE_IDS).join('|')})`,
    ],
    beside: 'page|screen|how|looks?|what|like',
    async *fulfil({ captures: [name = ''], show }) {
      const isShown = yield* show(PAGE_IDS[name.toLowerCase()] ?? 'home')
      return { text: isShown ? 'There it is, on the phone.' : 'I could not open that page on the phone.' }
    },
  },
  {
    examples: ['Test the checkout', 'Test my checkout like a shopper', 'Does my checkout work?'],
    requiredPatterns: ['test|try|check|works?', 'checkout'],
    beside: 'shopper',
    async *fulfil(context) {
      yield* goToPayment(context)
      const text =
        'I put something into the cart and went through the checkout as far as the payment. Everything works up to there. From here on it is your turn: what pays is for you to press.'
      const { enabled } = yield* context.callTool('get_test_login')
      // Only offers a yes if the test login is on. Otherwise, the assistant has to ask for an address first, and then
      // for another yes.
      return enabled === true
        ? { text: `${text} Shall I place a test order?`, yes: TEST_ORDER_CONFIRMATION }
        : { text, options: [TEST_ORDER_REQUEST] }
    },
  },
  {
    examples: [`${TEST_LOGIN_REQUEST_PREFIX} ada@example.com`],
    requiredPatterns: [EMAIL_PATTERN, 'test (?:login|shopper)'],
    beside: 'turn|on|for|email',
    async *fulfil({ captures: [email = ''], callTool }) {
      yield* callTool('set_test_login', { enabled: true, email })
      return {
        text: `The test login is on: ${email} signs in with a fixed code. Turn it off when you are done with testing. Shall I place a test order?`,
        yes: TEST_ORDER_CONFIRMATION,
        options: [TEST_LOGIN_OFF_REQUEST],
      }
    },
  },
  {
    examples: ['Turn the test login on', 'Test login on'],
    requiredPatterns: ['test login', 'on'],
    beside: 'turn',
    answer: TEST_LOGIN_QUESTION,
  },
  {
    examples: [TEST_LOGIN_OFF_REQUEST],
    requiredPatterns: ['test login', 'off'],
    beside: 'turn',
    async *fulfil({ callTool }) {
      yield* callTool('set_test_login', { enabled: false })
      return { text: 'The test login is off. Nobody can sign in with its code any more.' }
    },
  },
  {
    examples: [TEST_ORDER_REQUEST, 'Make a test order with cash on delivery', TEST_ORDER_CONFIRMATION],
    requiredPatterns: ['test order'],
    beside: 'yes|place|cash|delivery',
    fulfil: placeTestOrder,
  },
]

async function* checkAllPages(): Fulfilment {
  const result = yield { call: 'see_preview', with: { page: 'all' } }
  if (result?.text.includes('preview is not showing')) {
    return {
      text: 'I see your app only while the phone shows. Open Design and ask me again.',
      options: ['Open Design'],
    }
  }
  if (!result || result.failed) return { text: result?.text ?? '' }
  // The result consists of a summary of all pages, then one text for each screenshot.
  const [summary = '', ...pages] = result.text.split(/(?=Page: )/)
  const unopened = [recordOrEmpty(tryParseJson(summary)).couldNotOpen].flat()
  const problems = pages.flatMap((page) => /Page: (\w+)[^\n]*\nPROBLEMS ON THIS PAGE: (.*)/.exec(page)?.slice(1) ?? [])
  return {
    text: [
      `I looked at ${pages.length} pages of your app.`,
      problems.length > 0
        ? `Something is wrong: ${problems.join(': ')}`
        : 'Nothing is broken or cut off on any of them.',
      unopened.length > 0 && `I could not open ${unopened.join(', ')}.`,
    ]
      .filter(Boolean)
      .join(' '),
    options: ['Test the checkout', 'Check my design'],
  }
}

async function* placeTestOrder(context: IntentContext): Fulfilment {
  const { enabled, email } = yield* context.callTool('get_test_login')
  if (enabled !== true) return TEST_LOGIN_QUESTION
  if (!isAgreement(context.ownWords)) {
    return { text: 'Shall I place a test order? Your shop gets it like a real one.', yes: TEST_ORDER_CONFIRMATION }
  }
  const getAppText = yield* createAppTextLookup(context)
  yield* context.callTool('see_preview', { page: 'login' })
  const screen = yield* context.callTool('preview_read')
  if (filterRecords(screen.fields).some(({ type }) => type === 'email')) {
    yield* context.callTool('preview_do', { action: 'type', text: email, field: 'mail' })
    yield* context.callTool('preview_do', { action: 'tap', text: getAppText('auth.sendOtp') })
    yield* context.callTool('preview_do', { action: 'type', code: true })
    yield* context.callTool('preview_do', { action: 'tap', text: getAppText('auth.verifyAndContinue') })
  }
  yield* goToPayment(context)
  const { after } = yield* context.callTool('place_test_cod_order')
  const orderNumber = /\b(\d{5,})\b/.exec(stringOrEmpty(recordOrEmpty(after).text))?.[1]
  return {
    text: `The test order ${orderNumber ? `${orderNumber} ` : ''}is placed, to be paid at the door. It is a real one: cancel it in your store when you have seen it.`,
    options: [TEST_LOGIN_OFF_REQUEST],
  }
}

/** Puts a product into the cart and goes through the checkout up to the payment. */
async function* goToPayment(context: IntentContext) {
  const { callTool } = context
  const getAppText = yield* createAppTextLookup(context)
  const { products } = yield* callTool('get_catalog')
  const [product] = filterRecords(products)
  yield* callTool('see_preview', { page: 'productDetails', productId: product?.id })
  yield* callTool('preview_do', { action: 'tap', text: getAppText('product.addToCart') })
  yield* callTool('see_preview', { page: 'cart' })
  yield* callTool('preview_do', { action: 'tap', text: getAppText('cart.checkout') })
  const { fields } = yield* callTool('preview_read')
  for (const { label, placeholder, filled } of filterRecords(fields)) {
    const name = stringOrEmpty(label) || stringOrEmpty(placeholder)
    const [, value] = CHECKOUT_VALUES.find(([textKey]) => name === getAppText(textKey)) ?? []
    if (value && filled !== true) yield* callTool('preview_do', { action: 'type', field: name, text: value })
  }
  yield* callTool('preview_do', { action: 'tap', text: getAppText('pay.continue') })
}

/** Returns a function for the texts of the store's app, in its language and with the merchant's changes. */
async function* createAppTextLookup(context: IntentContext) {
  const { appLanguage, pageExtras } = yield* designOf(context)
  return createTextLookup({ meta: { appLanguage }, design: { copy: recordOrEmpty(pageExtras).copy } })
}
