/*
 * Offers the agent an audit of the saved store design. A call loads the theme, fetches the
 * categories if the theme has its own category selector design, and passes the theme through
 * several independent checks. Their findings are merged into one list with errors first, and the
 * counts are derived from that list. The audit reads the theme and saves nothing itself.
 */
import { screenLookFindings } from '#theme/looks/built-in-pages/look-reports'
import { cardLookFindings } from '#theme/looks/cards/card-reports'
import { categoryNavFindings, hasCategoryNavDesign } from '#theme/looks/category-selector/category-nav-findings'
import { navBefore } from '#theme/looks/category-selector/nav-before-change'
import { catalogItems } from '../../stores/shop-items'
import { loadTheme } from '../design/saved-theme'
import { reviewDesign, sortErrorsFirst } from '../review/review-design'
import { storeTool } from './agent-tool'
import { madePicture } from './made-pictures'

/**
 * Sent to the model as the tool description, joined into one paragraph. It is plain text apart
 * from the checks, so a check added to or removed from `run` has to be reflected here by hand.
 */
const REVIEW_GUIDE = [
  'A design audit of the saved store design, computed (not by eye): text that cannot be read, as contrast ratios (the theme text, the top bar, the words and button labels in custom sections, text on the panel of a section, block titles);',
  'panels that are a heavy block on the page; more than two announcement, scrolling or countdown strips on the home page; countdowns without an end date; placeholder pictures and texts; a dark theme without an app-wide background; tall overlay or bold cards in a 2-column grid; carousels with the default card width and a left gap;',
  'the light/dark sweep over every surface of every page and category page (backgrounds, top bars, search bars, tab bar, cards, offer banner, festive band, section panels, boxes in custom sections, and a white status bar on a light theme); colours left over from an older palette, and a Checkout button of the cart outside of it;',
  'page titles that start with a small letter or are not about their page; custom sections taller than two thirds of the screen; motion that is abrupt or loud; banners and showcases that repeat one composition; a festive band in the default layout; the category selector; the built-in screens (buttons, order statuses, empty states); the product cards.',
  "Each finding says the page, the block id, the problem and the exact fix. Run it BEFORE you start a redesign (to see what is wrong) and AFTER (to prove it is fixed): fix every 'error' and every 'warn' you agree with, then run it again. It does not replace see_preview: use both.",
].join(' ')

export const reviewTools = [
  storeTool({
    name: 'review_design',
    description: REVIEW_GUIDE,
    input: {},
    run: async ({ id, name }) => {
      const theme = await loadTheme(id)
      // The categories are only needed to check the store's own category selector. If loading them fails, the other
      // checks still run.
      const categories = hasCategoryNavDesign(theme) ? await catalogItems(id, 'categories') : null
      // Sorting happens after merging, so an error from the card checks still comes before a
      // warning from reviewDesign. Pictures are looked up by store id and address, which keeps
      // those made for another store out of the comparison. `categories` is null both when they
      // weren't needed and when loading failed.
      const findings = sortErrorsFirst([
        ...reviewDesign(theme, { compositionOf: (url) => getLayout(madePicture(id, url)) }),
        ...categoryNavFindings(theme, { categories: categories?.ok ? categories.value : null, ...navBefore(id) }),
        ...screenLookFindings(theme),
        ...cardLookFindings(theme),
      ])
      // Everything that isn't an error is counted as a warning: 6 findings with 1 error give 5
      // warnings. `ok` depends on errors alone, so a design with nothing but warnings passes.
      const errorCount = findings.filter(({ severity }) => severity === 'error').length
      return { store: name, ok: errorCount === 0, errors: errorCount, warnings: findings.length - errorCount, findings }
    },
  }),
]

/** Returns the layout of a banner or poster. Icons have none, since several of them on a page are no repetition. */
function getLayout(picture: ReturnType<typeof madePicture>) {
  // A picture that isn't known gives undefined, an icon gives null, and others give their own
  // composition, such as 'split-diagonal'.
  return picture?.composition === 'icon' ? null : picture?.composition
}
