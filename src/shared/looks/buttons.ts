import { en, num, obj, type Rule, tcol } from './rules'
import { FONT_WEIGHT_RULE } from './text'

export const BUTTON_RULE = obj<Rule>({
  style: en(['filled', 'outline', 'soft', 'pill'], {
    tool: 'filled (solid fill), outline (transparent with a border and accent text), soft (a light wash of the accent), pill (filled and fully rounded)',
    form: '',
  }),
  backgroundColor: tcol({
    tool: 'the fill (filled, pill) or the accent (outline border and text, soft wash)',
    form: 'The colour of the button, or of its border and text in the Outline style',
  }),
  textColor: tcol({
    tool: 'the label; the app keeps it readable (4.5:1) on what is behind it',
    form: 'The colour of the button text',
  }),
  borderColor: tcol(),
  borderWidth: num(0, 4, { tool: 'outline default 1.5', form: '' }),
  radius: num(0, 32, { tool: 'pill ignores it (always round)', form: 'Pill buttons are always fully rounded' }),
  height: num(36, 64),
  fontSize: num(11, 22),
  fontWeight: FONT_WEIGHT_RULE,
})

/** Allowed settings for the buttons of the whole app. */
export const BUTTONS_RULE = obj(
  { primary: BUTTON_RULE, secondary: BUTTON_RULE },
  {
    tool: 'primary: the main button of a screen (Save, Sign in, Register, Retry, empty-state buttons, the product page Add to Cart unless set_product_page buyBar.button is set); secondary: the second one where a screen has two (Login / Register). Never checkout or payment.',
    form: 'Primary: the main button on a screen, such as Save or Sign in. Secondary: the button beside it. These settings don’t affect checkout buttons.',
  },
)
