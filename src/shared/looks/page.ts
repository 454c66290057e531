/*
 * Builds the rules for overriding colours and padding on one page, deriving the colour settings
 * from a single list of keys.
 */
import { col, num, obj, type Rule } from './rules'

/** The app colours that a page or a section can override. */
export const SCOPE_COLOR_KEYS = [
  'text',
  'muted',
  'border',
  'card',
  'primary',
  'background',
  'success',
  'danger',
  'accent',
  'onPrimary',
  'offer',
  'sale',
  'placeholder',
  'indicator',
  'warning',
  'icon',
] as const
/**
 * Keys map to unthemed colour rules, so { light, dark } pairs stay excluded.
 */
export const PAGE_COLORS_RULE = obj<Rule>(
  Object.fromEntries(SCOPE_COLOR_KEYS.map((name) => [name, col()])),
  "this page's own colours: everything on it reads these instead of the app's",
)

export const PAGE_PADDING_VALUE_RULE = num(0, 32, 'points around the page content')
export const PAGE_PADDING_RULE = obj<Rule>({ padding: PAGE_PADDING_VALUE_RULE })
