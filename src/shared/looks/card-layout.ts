import { bool, col, en, num, obj, type Rule, strictInt } from './rules'

/** Allowed settings for the entrance animation of cards, and for their effect when pressed. */
export const CARD_MOTION_RULES = {
  entrance: en(['fade', 'fade-up', 'zoom', 'slide-left']),
  press: en(['scale', 'lift']),
  stagger: num(0, 200, 'ms between cards'),
}

/** The parts of a card that can be hidden. */
export const CARD_FIELDS = ['price', 'badge', 'rating', 'addButton', 'quantity', 'variations'] as const

/** Allowed settings for the product cards of the whole app. */
export const CARD_LAYOUT_RULES = {
  layout: en(['classic', 'minimal', 'bold', 'horizontal', 'overlay'], 'classic, minimal, bold, horizontal or overlay'),
  columns: strictInt(1, 4),
  radius: num(0, 40),
  borderWidth: num(0, 6),
  borderColor: col(),
  backgroundColor: col(),
  shadow: bool(),
  imageFit: en(['cover', 'contain', 'fill', 'scale-down']),
  aspectRatio: num(0.5, 2, 'image width / height'),
  buttonStyle: en(['filled', 'outline', 'soft']),
  addButton: en(['full', 'icon'], 'full: the button under the details; icon: a round + on the picture'),
  animation: obj<Rule>(CARD_MOTION_RULES),
  showFields: obj<Rule>(Object.fromEntries(CARD_FIELDS.map((field) => [field, bool()]))),
}
export const CARDS_RULE = obj<Rule>(CARD_LAYOUT_RULES)
