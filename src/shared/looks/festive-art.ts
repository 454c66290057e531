import { text } from './rules'

/** Names of the festive drawings that are built into the store app. */
export const FESTIVE_ART_NAMES: readonly string[] = [
  'holi.pichkari',
  'holi.cloud',
  'holi.bowl',
  'holi.splash',
  'holi.rangoli',
  'holi.petal',
  'diwali.diya',
  'diwali.lantern',
  'diwali.rangoli',
  'diwali.firework',
  'diwali.marigold',
  'diwali.toran',
  'diwali.sparkler',
  'diwali.coin',
  'diwali.lights',
  'christmas.tree',
  'christmas.gift',
  'christmas.bauble',
  'christmas.star',
  'christmas.snowflake',
  'christmas.candycane',
]

const NAMES_PATTERN = FESTIVE_ART_NAMES.join('|').replaceAll('.', '\\.')

/** Allowed names of built-in drawings, optionally with a tint, such as `diwali.lantern:#ef4444`. */
export const FESTIVE_ART_RULE = { ...text(40), pattern: new RegExp(`^(?:${NAMES_PATTERN})(?::#[\\da-fA-F]{6})?$`) }
