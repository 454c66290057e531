import { recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { createWarningFinding, type ReviewFinding } from '#theme/looks/rules/finding'
import { getSavedPages } from './saved-sections'

/** Finds page titles that start with a lower-case letter, or don't describe the page, such as "Stuff" for the cart. */
export function pageTitleFindings(theme: StoreTheme): ReviewFinding[] {
  return getSavedPages(theme).flatMap(([page, { title }]) => {
    const text = stringOrEmpty(recordOrEmpty(title).text).trim()
    if (text === '') return []
    const findings: ReviewFinding[] = []
    if (/^[a-z]/.test(text)) {
      findings.push(
        createWarningFinding(
          page,
          `The ${page} page title "${text}" starts with a small letter.`,
          `update_screen ${page} title.text "${text.charAt(0).toUpperCase()}${text.slice(1)}".`,
        ),
      )
    }
    const rule = TITLE_SENSE.get(page)
    // Replace the Turkish "İ", which the `i` flag doesn't match with "i".
    if (rule && !rule.words.test(text.replaceAll('İ', 'i'))) {
      findings.push(
        createWarningFinding(
          page,
          `The ${page} page title "${text}" is not about that page (a customer looking for it will not recognise it).`,
          `update_screen ${page} title.text with a plain title for the page (for example "${rule.example}").`,
        ),
      )
    }
    return findings
  })
}

const ORDER = 'order|bestell|commande|pedido|ordin|注文|订单|sipari|bestel|ऑर्डर|طلب'

/**
 * Rules for the titles of pages that shoppers look for by name: the words of which one is required, in the languages of
 * store apps, and an example.
 */
const TITLE_SENSE: ReadonlyMap<string, { words: RegExp; example: string }> = new Map([
  ['orders', { words: new RegExp(`${ORDER}|purchase`, 'i'), example: 'My orders' }],
  ['orderDetail', { words: new RegExp(`${ORDER}|detail`, 'i'), example: 'Order details' }],
  [
    'cart',
    {
      words: /cart|bag|basket|trolley|warenkorb|panier|carrito|carrello|cesto|coș|カート|购物|sepet|winkel|कार्ट|سلة/i,
      example: 'Cart',
    },
  ],
  [
    'wishlist',
    {
      words: /wish|saved|favou?rite|love|merk|souhait|deseo|desideri|favorit|お気に入り|收藏|istek|verlang|विश|مفضل/i,
      example: 'Wishlist',
    },
  ],
])
