import { en, num, obj, type Rule, tcol } from './rules'
import { FONT_WEIGHT_RULE } from './text'

export const BUTTON_RULE = obj<Rule>({
  style: en(
    ['filled', 'outline', 'soft', 'pill'],
    'filled (solid fill), outline (transparent with a border and accent text), soft (a light wash of the accent), pill (filled and fully rounded)',
  ),
  backgroundColor: tcol('the fill (filled, pill) or the accent (outline border and text, soft wash)'),
  textColor: tcol('the label; the app keeps it readable (4.5:1) on what is behind it'),
  borderColor: tcol(),
  borderWidth: num(0, 4, 'outline default 1.5'),
  radius: num(0, 32, 'pill ignores it (always round)'),
  height: num(36, 64),
  fontSize: num(11, 22),
  fontWeight: FONT_WEIGHT_RULE,
})

/** Allowed settings for the buttons of the whole app. */
export const BUTTONS_RULE = obj(
  { primary: BUTTON_RULE, secondary: BUTTON_RULE },
  'primary: the main button of a screen (Save, Sign in, Register, Retry, empty-state buttons, the product page Add to Cart unless set_product_page buyBar.button is set); secondary: the second one where a screen has two (Login / Register). Never checkout or payment.',
)
