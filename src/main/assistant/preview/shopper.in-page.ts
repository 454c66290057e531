/** An action by the assistant in the store's app: reading the screen, tapping or typing. */
export type ShopperAction =
  | { kind: 'read' }
  /**
   * Taps the element with this text. If several match, `index` selects one, from the smallest element (0, the default)
   * to the largest.
   */
  | { kind: 'tap'; text: string; index?: number }
  /** Types into the field whose label or placeholder contains `field`, or by default into the first field. */
  | { kind: 'type'; text: string; field?: string; isTestCode?: boolean }

/**
 * A `ShopperAction`, or an internal step that the assistant can't request: it must not see what was typed, or place
 * orders without further checks.
 */
export type ShopperStep = ShopperAction | { kind: 'readFields' | 'chooseCash' | 'placeOrder' }

/**
 * Regular expressions that match texts in the app, ignoring case and accents. The `…Refusal` properties are the endings
 * of error messages.
 */
interface Rules {
  completesPurchase: string
  /** Matches buttons that spend money, such as "Pay". `completesPurchase` matches "Place order" and similar texts. */
  pays: string
  secret: string
  deletesAccount: string
  submitsReview: string
  cash: string
  /** Matches the text of a payment method that is not available. */
  unavailable: string
  placesOrder: string
  paysRefusal: string
  deletesAccountRefusal: string
  submitsReviewRefusal: string
  secretRefusal: string
}

type StepResult = { ok: true } | { ok: false; error: string }

/**
 * Performs a step in the page of the store's app, but taps and types nothing after the deadline. Returns null if the
 * page is not rendered. Runs inside the page as source text, so it can't use anything outside this function.
 */
export function runShopperStep(step: ShopperStep, rules: Rules, deadline: number): StepResult | null {
  type Field = HTMLInputElement | HTMLTextAreaElement
  const CANDIDATES = 'div, span, a, button, [role=button]'
  const BUTTONS = 'a, button, label, summary, [role=button], [role=link], [role=radio], [role=tab], [role=menuitem]'
  const WITHOUT_TEXT = 'button checkbox color file hidden image radio range reset submit'.split(' ')

  /**
   * Removes accents, which capital letters may lack. Replaces the Turkish "ı" with "i" and the German "ß" with "ss".
   */
  const normalize = (text: string) =>
    text.normalize('NFKD').replace(/\p{M}/gu, '').replace(/ı/g, 'i').replace(/ß/g, 'ss')
  const has = (pattern: string, text: string) => new RegExp(normalize(pattern), 'iu').test(normalize(text))
  const removePattern = (pattern: string, text: string) =>
    normalize(text).replace(new RegExp(normalize(pattern), 'giu'), ' ')
  /** Removes the characters of icon fonts. */
  const withoutIcons = (text: string) => text.replace(/[\ue000-\uf8ff]/g, ' ')
  const cleanText = (...texts: (string | null | undefined)[]) =>
    withoutIcons(texts.join(' ')).replace(/\s+/g, ' ').trim()
  // Truncates a text without splitting a surrogate pair.
  const cut = (text: string, length: number) => text.slice(0, length).replace(/[\ud800-\udbff]$/, '')
  const bodyText = (length: number) => cut(withoutIcons(document.body.innerText).replace(/\n\s*\n/g, '\n'), length)
  const screen = () => ({ path: location.pathname + cut(location.search, 60), text: bodyText(1800) })
  const fail = (error: string, details = {}) => ({ ok: false as const, error, ...details })

  const areaOf = (element: Element) => {
    const { width, height } = element.getBoundingClientRect()
    return width * height
  }
  const isVisible = (element: Element) => {
    const { width, height } = element.getBoundingClientRect()
    const { visibility, display } = getComputedStyle(element)
    return width > 2 && height > 2 && visibility !== 'hidden' && display !== 'none'
  }
  const isDisabled = (element: Element) => element.closest(':disabled, [aria-disabled=true]') !== null
  const findVisible = <Found extends Element>(selector: string) =>
    [...document.querySelectorAll<Found>(selector)].filter(isVisible)
  /** Returns the text of a button. Empty for text fields, so that typed text is never returned. */
  const getButtonValue = (element: Element) =>
    element instanceof HTMLButtonElement || (element instanceof HTMLInputElement && WITHOUT_TEXT.includes(element.type))
      ? element.value
      : ''
  const getText = (element: HTMLElement) =>
    cleanText(element.innerText) || cleanText(getButtonValue(element)) || cleanText(element.ariaLabel)
  /** Whether an element only wraps another match of at least its size. A click on the wrapper would miss the button. */
  const wrapsLargeMatch = (wrapper: HTMLElement, others: HTMLElement[]) =>
    others.some((other) => other !== wrapper && wrapper.contains(other) && areaOf(other) >= areaOf(wrapper))
  /** Returns the visible elements whose text fits, smallest first: a button comes before the panel around it. */
  const find = (selector: string, matchesText: (text: string) => boolean, readText = getText) =>
    findVisible<HTMLElement>(selector)
      .filter((element) => matchesText(readText(element)))
      .filter((element, _, all) => !wrapsLargeMatch(element, all))
      .sort((a, b) => areaOf(a) - areaOf(b))

  const getTexts = (elements: Iterable<HTMLElement> | null | undefined) =>
    [...(elements ?? [])].map((element) => element.innerText)
  const getLabelledByTexts = (element: Element) =>
    getTexts(
      (element.getAttribute('aria-labelledby') ?? '').split(' ').flatMap((id) => document.getElementById(id) ?? []),
    )
  /** Returns all texts that a shopper could take for the element's name. */
  const getNames = (element: HTMLElement, text = element.innerText) =>
    cleanText(
      text,
      getButtonValue(element),
      element.ariaLabel,
      element.title,
      ...getLabelledByTexts(element),
      ...[...element.querySelectorAll('img')].map(({ alt }) => alt),
    )
  /**
   * Like `getNames`, but omits the text of other buttons inside the element, such as the buy button of a product card.
   * If there is no other text, keeps it.
   */
  const getOwnNames = (button: HTMLElement, pressed: HTMLElement) => {
    const innerButtons = [...button.querySelectorAll<HTMLElement>(BUTTONS)].filter((other) => !other.contains(pressed))
    const ownText = innerButtons.reduce((text, other) => text.replace(other.innerText, ' '), button.innerText)
    return getNames(button, cleanText(ownText) ? ownText : button.innerText)
  }
  const findButtonsAround = (element: HTMLElement | null): HTMLElement[] => {
    const button = element?.closest<HTMLElement>(BUTTONS)
    return button ? [button, ...findButtonsAround(button.parentElement)] : []
  }
  /** Whether the element has a pointer cursor, which shows the extent of buttons that are not HTML buttons. */
  const hasPointerCursor = (element: HTMLElement | null) =>
    element !== null && element !== document.body && getComputedStyle(element).cursor === 'pointer'
  const findPointerArea = (element: HTMLElement): HTMLElement =>
    hasPointerCursor(element.parentElement) ? findPointerArea(element.parentElement as HTMLElement) : element
  /**
   * Returns the names of everything that a click activates: the element itself, and the buttons and links around it.
   */
  const getPressedNames = (element: HTMLElement) => {
    const pressedElements = [findPointerArea(element), ...findButtonsAround(element), element.closest('label')?.control]
    const outerElements = pressedElements.filter(
      (other) => other instanceof HTMLElement && other !== element,
    ) as HTMLElement[]
    return [getNames(element), ...outerElements.map((other) => getOwnNames(other, element))]
  }
  const paysOrOrders = (names: string) => has(rules.pays, names) || has(rules.completesPurchase, names)
  const press = (element: HTMLElement) => {
    element.scrollIntoView({ block: 'center' })
    element.click()
  }

  const fields = findVisible<Field>('input, textarea')
  const textFields = fields.filter(({ type }) => !WITHOUT_TEXT.includes(type))
  const isEditable = (field: Field) => !isDisabled(field) && !field.readOnly
  const getLabels = (field: Field) =>
    [field.ariaLabel, ...getTexts(field.labels), ...getLabelledByTexts(field)].map((text) => cleanText(text))

  function read() {
    return {
      ok: true as const,
      ...screen(),
      fields: fields.map((field) => ({
        type: field.type,
        placeholder: field.placeholder || null,
        label: field.ariaLabel || null,
        filled: field.value !== '',
      })),
    }
  }

  function readFields() {
    const { __tslRoute: route } = window as { __tslRoute?: { page?: unknown } }
    // Older builds of the app don't report which page is open, so assume that it may be a sign-in page.
    const signsIn = !route || /login|register/i.test(String(route.page))
    // Include read-only fields on sign-in pages: the app may send a code to the address in them. Elsewhere, such fields
    // only show the account's address.
    const changeable = textFields.filter((field) => field.type !== 'password' && (signsIn || isEditable(field)))
    return { ok: true as const, signsIn, typed: changeable.map(({ value }) => value) }
  }

  function tap(text: string, index = 0) {
    const searchText = cleanText(text).toLowerCase()
    const isWanted = (label: string) => label.toLowerCase() === searchText
    const getAriaLabel = (element: HTMLElement) => cleanText(element.ariaLabel)
    let matches = find(CANDIDATES, isWanted)
    // The cart icon's text is only its item count, so also search by `aria-label`.
    if (matches.length === 0) matches = find(CANDIDATES, isWanted, getAriaLabel)
    if (matches.length === 0) matches = find(CANDIDATES, (label) => label.toLowerCase().includes(searchText))
    const element = matches[index]
    if (!element) return fail(`Nothing on screen says "${text}". Read the screen to see what is there.`, screen())
    const pressedNames = getPressedNames(element)
    const deleting = pressedNames.find((names) => has(rules.deletesAccount, names))
    if (deleting !== undefined) return fail(`"${cut(deleting, 80)}"${rules.deletesAccountRefusal}`)
    const reviewing = pressedNames.find((names) => has(rules.submitsReview, names))
    if (reviewing !== undefined) return fail(`"${cut(reviewing, 80)}"${rules.submitsReviewRefusal}`)
    const paying = pressedNames.find(paysOrOrders)
    if (paying !== undefined) return fail(`"${cut(paying, 80)}"${rules.paysRefusal}`)
    if (isDisabled(element)) return fail(`"${text}" cannot be pressed now. Read the screen to see why.`, screen())
    press(element)
    return {
      ok: true as const,
      tapped: cut(isWanted(getAriaLabel(element)) ? getAriaLabel(element) : getText(element), 80),
    }
  }

  function type({ text, field: name, isTestCode }: Extract<ShopperStep, { kind: 'type' }>) {
    const fieldName = name?.toLowerCase()
    const editable = textFields.filter(isEditable)
    const field = fieldName
      ? editable.find((input) => cleanText(input.placeholder, input.ariaLabel).toLowerCase().includes(fieldName))
      : editable[0]
    if (!field) return fail(`No text field${name ? ` called "${name}"` : ''} on screen.`, screen())

    // `name` and `autocomplete` reveal the purpose of a field whose label is wrong or missing.
    const names = cleanText(field.placeholder, ...getLabels(field), field.title, field.type)
    const hints = cleanText(field.name, field.autocomplete)
    // In India, "PIN code" means a postcode.
    const checkedNames = /postal|postcode|zip/i.test(hints) ? removePattern('\\bpin\\b', names) : names
    if (has(rules.secret, checkedNames) || /\bcc-|card|cvv|cvc|csc|passw/i.test(hints)) {
      return fail(
        `The "${cut(cleanText(field.placeholder) || cleanText(field.ariaLabel) || field.type, 60)}"${rules.secretRefusal}`,
      )
    }

    // Dispatch the focus events: without a click, the phone's frame can't get the focus.
    let hasFocusEvent = false
    field.addEventListener('focus', () => (hasFocusEvent = true), { once: true })
    field.focus()
    if (!hasFocusEvent) {
      field.dispatchEvent(new FocusEvent('focus'))
      field.dispatchEvent(new FocusEvent('focusin', { bubbles: true }))
    }
    // Hide the sign-in code in screenshots.
    if (isTestCode) field.style.setProperty('-webkit-text-security', 'disc')
    // Use the prototype's setter: the app's framework overrides the field's own setter, and would miss the change.
    const elementClass = field instanceof HTMLTextAreaElement ? HTMLTextAreaElement : HTMLInputElement
    Object.getOwnPropertyDescriptor(elementClass.prototype, 'value')?.set?.call(field, text)
    field.dispatchEvent(new Event('input', { bubbles: true }))
    field.dispatchEvent(new Event('change', { bubbles: true }))
    return { ok: true as const, typedInto: field.placeholder || field.ariaLabel || field.type }
  }

  function chooseCash() {
    const [choice] = find(`${CANDIDATES}, [role=radio], label`, (label) => label.length < 80 && has(rules.cash, label))
      .filter((element) => !has(rules.unavailable, element.innerText) && !isDisabled(element))
      .filter((element) => !getPressedNames(element).some((names) => has(rules.completesPurchase, names)))
    if (!choice) {
      const error =
        'Cash on delivery is not on this screen, so no order was placed. Read the screen and go to the payment step first.'
      return fail(error, { text: bodyText(800) })
    }
    press(choice)
    return { ok: true as const, chose: cut(getText(choice), 60), next: 'place' }
  }

  /** Whether cash on delivery is selected. If it isn't offered here, whether no other payment method is selected. */
  function isCashChosen(): boolean {
    // Without `aria-checked`, an element with this role doesn't say whether it is selected.
    const radios = document.querySelectorAll<HTMLInputElement>('input[type=radio], [role=radio][aria-checked]')
    const options = [...radios].map((radio) => ({
      isOn: radio.checked || radio.ariaChecked === 'true',
      name: cleanText(getNames(radio), ...getTexts(radio.labels)) || cleanText(radio.parentElement?.innerText),
    }))
    const cash = options.filter(({ name }) => has(rules.cash, name))
    if (cash.length > 0) return cash.some(({ isOn }) => isOn)
    return !options.some(({ isOn, name }) => isOn && has(`card|pay|wallet|bank|upi|${rules.secret}`, name))
  }

  function placeOrder() {
    if (!isCashChosen()) {
      return fail('Cash on delivery is not chosen on this screen, so no order was placed.', { text: bodyText(800) })
    }
    const isButton = (element: HTMLElement) => hasPointerCursor(element) || element.closest(BUTTONS) !== null
    /** Whether a click would do more than place a cash order: another name of the button mentions a payment. */
    const paysOtherwise = (element: HTMLElement) =>
      getPressedNames(element)
        .map((names) => removePattern(rules.placesOrder, removePattern(rules.cash, names)))
        .some(paysOrOrders)
    const [button] = find(CANDIDATES, (label) => label.length < 40 && has(`^(?:${rules.placesOrder})`, label))
      // Prefer buttons, since the page's title may have the same text.
      .sort((a, b) => Number(isButton(b)) - Number(isButton(a)))
      .filter((element) => !isDisabled(element) && !paysOtherwise(element))
    if (!button) return fail('No place-order button on this screen.', { text: bodyText(800) })
    button.click()
    return { ok: true as const, pressed: cut(getText(button), 40) }
  }

  // Skip a page in a hidden frame, which is not rendered.
  if (document.documentElement.getClientRects().length === 0) return null
  if (step.kind === 'read') return read()
  if (step.kind === 'readFields') return readFields()
  if (Date.now() > deadline) return fail('The page was busy for too long, so nothing was pressed or typed.', screen())
  if (step.kind === 'tap') return tap(step.text, step.index)
  if (step.kind === 'type') return type(step)
  return step.kind === 'chooseCash' ? chooseCash() : placeOrder()
}
