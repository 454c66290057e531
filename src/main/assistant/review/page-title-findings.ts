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

/** Words for "order" in the languages of store apps. */
const ORDER = [
  'order',
  'pedido|orden|órden', // es, pt
  'commande',
  'bestel', // de, nl
  'encomenda', // pt
  'ordin', // it
  'ऑर्डर|आर्डर',
  'طلب',
  '注文|オーダー',
  '订单|訂單',
  'comenzi|comand',
  'sipari',
]

const PURCHASE = [
  'purchase',
  'compra', // es, pt
  'achat',
  'einkäufe|käufe',
  'acquist',
  'aankop',
  'खरीद',
  'مشتريات',
  '購入',
  '购买',
  'cumpărături',
  'satın al',
]

const DETAIL = [
  'detail', // en, de, nl
  'détail',
  'detalle',
  'detalhe',
  'dettagli',
  'विवरण',
  'تفاصيل',
  '詳細',
  '详情|詳情',
  'detalii',
  'detay',
]

const CART = [
  'cart|bag|basket|trolley',
  'carrito|carro|cesta|bolsa',
  'panier',
  'warenkorb|einkaufswagen|einkaufskorb',
  'carrinho|sacola|cesto',
  'carrello',
  'winkel|mandje',
  'कार्ट|टोकरी|बैग',
  'سلة|عربة|حقيبة',
  'カート|かご|バッグ|買い物',
  '购物|購物',
  'coș|coş|cosul',
  'sepet',
]

const WISHLIST = [
  'wish|saved|love',
  'favou?r', // most languages
  'deseo|guardad',
  'souhait|envie',
  'wunsch|merk',
  'desejo',
  'desideri|preferit',
  'verlang|wens',
  'विश|इच्छा|पसंद',
  'مفضل|رغبات|أمنيات',
  'お気に入り|ほしい|欲しい|ウィッシュ',
  '收藏|心愿|愿望|喜欢',
  'dorin|preferat',
  'istek|beğen|dilek',
]

const createRule = (patterns: string[], example: string) => ({ words: new RegExp(patterns.join('|'), 'i'), example })

/** Rules for the titles of pages that shoppers look for by name: words of which one is required, and an example. */
const TITLE_SENSE: ReadonlyMap<string, ReturnType<typeof createRule>> = new Map([
  ['orders', createRule([...ORDER, ...PURCHASE], 'My orders')],
  ['orderDetail', createRule([...ORDER, ...DETAIL], 'Order details')],
  ['cart', createRule(CART, 'Cart')],
  ['wishlist', createRule(WISHLIST, 'Wishlist')],
])
