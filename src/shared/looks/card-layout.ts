import { boolOnByDefault, col, en, num, obj, type Rule, strictInt } from './rules'

/** Allowed settings for the entrance animation of cards, and for their effect when pressed. */
export const CARD_MOTION_RULES = {
  entrance: en(['fade', 'fade-up', 'zoom', 'slide-left']),
  press: en(['scale', 'lift']),
  stagger: num(0, 200, { tool: 'ms between cards', form: '' }),
}

/** The parts of a card that can be hidden. */
export const CARD_FIELDS = ['price', 'badge', 'rating', 'addButton', 'quantity', 'variations'] as const

/** Allowed settings for the product cards of the whole app. */
export const CARD_LAYOUT_RULES = {
  layout: en(['classic', 'minimal', 'bold', 'horizontal', 'overlay'], {
    tool: 'classic, minimal, bold, horizontal or overlay',
    form: '',
  }),
  columns: strictInt(1, 4),
  radius: num(0, 40),
  borderWidth: num(0, 6),
  borderColor: col(),
  backgroundColor: col(),
  shadow: boolOnByDefault(),
  imageFit: en(['cover', 'contain', 'fill', 'scale-down']),
  aspectRatio: num(0.5, 2, { tool: 'image width / height', form: 'Width divided by height, such as 1.5' }),
  buttonStyle: en(['filled', 'outline', 'soft']),
  addButton: en(['full', 'icon'], {
    tool: 'full: the button under the details; icon: a round + on the picture',
    form: 'Full: a button below the details; icon: a round + on the picture',
  }),
  animation: obj<Rule>(CARD_MOTION_RULES),
  showFields: obj<Rule>(Object.fromEntries(CARD_FIELDS.map((field) => [field, boolOnByDefault()]))),
}
export const CARDS_RULE = obj<Rule>(CARD_LAYOUT_RULES)
