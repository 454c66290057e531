import type { SensitiveTextPatterns } from './payment-patterns'
import { createPageScript } from './preview-bridge'
import { runShopperStep, type ShopperAction, type ShopperStep } from './shopper.in-page'

export type { ShopperAction }

/**
 * Matches the text of tap requests that are rejected without looking at the page. Also matches "Continue to payment",
 * since the merchant completes the payment step.
 */
const PAYMENT_WORDS =
  /\b(?:pay|payment|purchase|place\s+order|buy\s+now|checkout\s+now|order\s+now|(?:complete|confirm|submit)\s+order)\b/i
/**
 * Matches buttons that spend money, by their full text on the page. Doesn't match "payment", so that the assistant may
 * tap "Continue" on a button that says "Continue to payment".
 */
const SPENDS_MONEY = /\b(?:pay|purchase)\b/i
const COMPLETES_PURCHASE =
  /\b(?:place\s+(?:your\s+)?order|(?:buy|pay|order|checkout)\s+now|(?:complete|confirm|make|submit)\s+(?:your\s+)?(?:order|payment|purchase))\b/i

/**
 * Matches buttons that delete the account. This can't be undone, and also deletes the shopper's orders and addresses.
 */
const DELETES_ACCOUNT = /\b(?:delete|close|deactivate|remove|erase)\b.{0,12}\baccount\b|\bdelete\s+for\s+good\b/i

/** Matches buttons that submit a review. The assistant must not tap them, since shoppers rely on real reviews. */
const SUBMITS_REVIEW = /\b(?:send|submit|post|publish)\s+(?:(?:my|your|the|a)\s+)?review\b/i

const SECRET_FIELD = /(?:card|cvv|cvc|security\s*code|expiry|password|passcode|pin)\b/i
/** Matches fields for secrets, except "passcode" and "PIN": the test login's sign-in code may belong there. */
const SECRET_FIELD_EXCEPT_CODE = /(?:card|cvv|cvc|security\s*code|expiry|password)\b/i

const COD_WORDS = /cash\s*(?:on|at)\s*delivery|pay\s*on\s*delivery|\bcod\b/i
/** Matches a note that cash on delivery can't be selected, such as "Not available for this order". */
const UNAVAILABLE_WORDS = /\b(?:not|no longer|unavailable|cannot)\b|n['’]t\b/i
const PLACE_ORDER_WORDS = /(?:place\s+order|confirm\s+order|complete\s+order|place\s+your\s+order|submit\s+order)\b/i

const PAYS_REFUSAL =
  ' pays or creates the order. Stop here: tell the merchant the flow reached payment, and what to press themselves.'
const DELETES_ACCOUNT_REFUSAL = ' deletes the account. Never press it: tell the merchant where it is.'
const SUBMITS_REVIEW_REFUSAL = ' sends a review that all shoppers read. Never press it: tell the merchant where it is.'
const SECRET_REFUSAL = ' field holds a card or a secret. Never type into it: tell the merchant to enter it.'

/**
 * Time limit for starting a step that taps or types. A delayed step is skipped, since the assistant may have been
 * stopped.
 */
const STEP_EXPIRY_MS = 2_000

/** Returns the reason why an action is never allowed, whatever is on the screen; null if it may be tried. */
export function refuseAction(action: ShopperAction): string | null {
  if (action.kind === 'tap' && PAYMENT_WORDS.test(action.text)) return `"${action.text}"${PAYS_REFUSAL}`
  if (action.kind === 'tap' && DELETES_ACCOUNT.test(action.text)) return `"${action.text}"${DELETES_ACCOUNT_REFUSAL}`
  if (action.kind === 'tap' && SUBMITS_REVIEW.test(action.text)) return `"${action.text}"${SUBMITS_REVIEW_REFUSAL}`
  if (action.kind === 'type' && action.field && SECRET_FIELD.test(action.field)) {
    return `The "${action.field}"${SECRET_REFUSAL}`
  }
  return null
}

/**
 * Returns the script that performs an action. The script also refuses forbidden actions such as paying, by the
 * element's full text on the page: the requested text may be incomplete or in another language.
 */
export function actionScript(action: ShopperAction, patterns?: SensitiveTextPatterns): string {
  const isTestCode = action.kind === 'type' && action.isTestCode
  return stepScript(action, patterns, isTestCode ? SECRET_FIELD_EXCEPT_CODE : SECRET_FIELD)
}

/**
 * Returns a script that reads the form fields. In the script's result, `typed` contains the values that may be an email
 * address or a phone number, and `signsIn` is true if this may be a sign-in page.
 */
export const createReadFieldsScript = (): string => stepScript({ kind: 'readFields' })

/** Returns a script that selects cash on delivery, but does not place the order. */
export const codOrderScript = (patterns?: SensitiveTextPatterns): string => stepScript({ kind: 'chooseCash' }, patterns)

/** Returns a script that places the order, but only if cash on delivery is selected: no other payment is allowed. */
export const placeOrderScript = (patterns?: SensitiveTextPatterns): string =>
  stepScript({ kind: 'placeOrder' }, patterns)

const ENGLISH_ONLY: SensitiveTextPatterns = {
  pays: [],
  secret: [],
  deletesAccount: [],
  submitsReview: [],
  cash: [],
  unavailable: [],
  placesOrder: [],
}

function stepScript(step: ShopperStep, patterns = ENGLISH_ONLY, secretPattern = SECRET_FIELD): string {
  const rules = {
    pays: [SPENDS_MONEY.source, ...patterns.pays].join('|'),
    completesPurchase: [COMPLETES_PURCHASE.source, ...patterns.placesOrder].join('|'),
    secret: [secretPattern.source, ...patterns.secret].join('|'),
    deletesAccount: [DELETES_ACCOUNT.source, ...patterns.deletesAccount].join('|'),
    submitsReview: [SUBMITS_REVIEW.source, ...patterns.submitsReview].join('|'),
    cash: [COD_WORDS.source, ...patterns.cash].join('|'),
    unavailable: [UNAVAILABLE_WORDS.source, ...patterns.unavailable].join('|'),
    placesOrder: [PLACE_ORDER_WORDS.source, ...patterns.placesOrder].join('|'),
    paysRefusal: PAYS_REFUSAL,
    deletesAccountRefusal: DELETES_ACCOUNT_REFUSAL,
    submitsReviewRefusal: SUBMITS_REVIEW_REFUSAL,
    secretRefusal: SECRET_REFUSAL,
  }
  return createPageScript(runShopperStep, step, rules, Date.now() + STEP_EXPIRY_MS)
}
