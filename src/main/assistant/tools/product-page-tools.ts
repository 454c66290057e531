import { z } from 'zod'
import { describeProductPageSettings } from '#theme/looks/product/manual'
import { setProductPage } from '#theme/looks/product/product-page'
import { QUICK_VIEW_IGNORES } from '#theme/looks/product/product-rules'
import { designTool, settingsField } from './agent-tool'

const SET_PRODUCT_PAGE_DESCRIPTION = [
  'Design the product page (target productDetails) or the quick view sheet (target productModal; it starts from productDetails and its own keys win).',
  "patch is merged into what is saved; null clears a key; clear: true resets the target to the app's look.",
  'Every key is checked like the app: an unknown key, wrong type or out-of-range value is refused (nothing saved).',
  'Full list with defaults: get_page_options productPage.',
  "Trust badges and panels show claims: use ONLY the merchant's words (ask for them; merchantWords: true), never invent shipping, returns or guarantees.",
  `The QUICK VIEW (productModal) today ignores ${Object.values(QUICK_VIEW_IGNORES).join(', ')}: tell the merchant plainly when they ask for those there.`,
  'Checkout is locked.',
].join(' ')

export const productPageTools = [
  designTool({
    name: 'set_product_page',
    description: SET_PRODUCT_PAGE_DESCRIPTION,
    input: {
      target: z.string().describe('productDetails (the product page) or productModal (the quick view sheet)'),
      patch: settingsField.optional().describe(`Keys to change; null clears one: ${describeProductPageSettings()}.`),
      clear: z.boolean().optional().describe('true: remove every product page design key of this target'),
      merchantWords: z
        .boolean()
        .optional()
        .describe("true: the trust badge / panel texts are the merchant's own words from this conversation"),
    },
    run: (theme, change) => setProductPage(theme, change),
  }),
]
