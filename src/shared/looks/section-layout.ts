import { col, colorList, en, type GroupRule, https, json, num, obj, type Rule } from './rules'
import { TEXT_ROLE_RULES } from './text'

/** Allowed settings for the parts of a custom section. Settings without a rule are saved unchanged. */

/** Allowed settings for a gradient, except for `locations`, the positions of its colours. */
export const LAYOUT_GRADIENT_RULE: GroupRule<Rule> = {
  ...obj<Rule>({ colors: colorList(2, 4), angle: num(0, 360) }),
  needs: ['colors'],
}

export const LAYOUT_BOX_RULES = {
  align: en(['start', 'center', 'end', 'stretch']),
  justify: en(['start', 'center', 'end', 'between']),
  opacity: num(0, 1),
  minHeight: num(0, 600),
  aspectRatio: num(0.25, 4),
  flex: num(0, 12),
  marginTop: num(-120, 120),
  marginLeft: num(-120, 120),
  rotate: num(-15, 15, 'degrees'),
}

const FIT = en(['cover', 'contain'])

/** Allowed settings for the background image of a box in a custom section. */
export const LAYOUT_BOX_IMAGE_RULE: GroupRule<Rule> = {
  ...obj<Rule>({ uri: https(), fit: FIT, overlayColor: col(), overlay: json('a gradient') }),
  needs: ['uri'],
}

export const LAYOUT_IMAGE_RULE: GroupRule<Rule> = {
  ...obj<Rule>({
    uri: https(),
    fit: FIT,
    overlay: json('a colour or a gradient'),
    aspectRatio: LAYOUT_BOX_RULES.aspectRatio,
    flex: LAYOUT_BOX_RULES.flex,
  }),
  needs: ['uri'],
}

export const LAYOUT_TEXT_RULES = {
  letterSpacing: num(-2, 12),
  textTransform: TEXT_ROLE_RULES.textTransform,
  opacity: num(0, 1),
  lines: num(1, 6),
}

/** Allowed settings for all parts of a custom section that can be tapped. */
export const LAYOUT_PRESS_RULES = { pressEffect: en(['none', 'scale', 'dim']) }
