import { filterRecords, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { getWordStems } from '../intent-matching'
import {
  bottomTabs,
  capitalize,
  designOf,
  getHomeSections,
  getSearchPlaceholder,
  getVisibleTexts,
  listed,
  loadSectionSettings,
  mapVisibleTexts,
  type Section,
} from './design'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'
import { toDisplayText } from './named-days'
import { getItemAtPosition } from './numbers'
import {
  findSectionByName,
  getHomeSectionName,
  isSameText,
  isSectionKind,
  splitNewsItems,
  truncateLine,
} from './section-names'

const QUOTED = '["“]([^"”]{2,300})["”](?: section| tab)?'
const QUOTED_OR_TAB = `(?:the )?(?:${QUOTED}|(\\p{L}+) tab)`
/** Captures the new name. In "rename Home to Start and hide the banner", it ends before the "and". */
const NEW_NAME_CAPTURE = `["“]?(?!(?:something|anything)\\b)((?<=["“])[^"“”]+|(?:(?! and (?:hide|show|remove|put|move|make|add|give|then|\\p{L}+ to)\\b)[^"“”.])+)["”]?`
const RENAME_PATTERNS = [
  `rename:? (?:the )?(?:${QUOTED}|([^"“”.]+?)(?: tab| section)?) to ${NEW_NAME_CAPTURE}`,
  `(?:change|replace) (?:the (?:text|title|heading|words?) )?${QUOTED_OR_TAB} (?:to|into|with|by) ${NEW_NAME_CAPTURE}`,
  `${QUOTED_OR_TAB} should (?:say|be called) ${NEW_NAME_CAPTURE}`,
  `call ${QUOTED_OR_TAB} ${NEW_NAME_CAPTURE}`,
]
const SECTION_NAME_CAPTURE = '(categories|products|reviews|questions|best ?sellers)'
const TAB_CAPTURE = '(?!(?:the|a|my|that|this|one|any) )(\\p{L}+) tab(?! bar)'

/** Intents for the tab bar's tabs, and for rewording any text of the app. */
export const tabIntents: Intent[] = [
  {
    examples: [
      'Rename the wishlist tab to Favourites',
      'Rename Home to Start',
      'Change the text "Just arrived" to "New this week"',
      'Change the text "Add to Cart" to "Put it in the bag"',
      'The shop tab should be called Flowers',
      'Call the “Just arrived” section New this week',
    ],
    requiredPatterns: [new RegExp(`(?<!\\p{L})(?:${RENAME_PATTERNS.join('|')})`, 'iu')],
    fulfil: (context) => rename(context),
  },
  {
    examples: ['“Basket” instead of “Cart”', 'Call it “Basket”, not “Cart”'],
    requiredPatterns: [`${QUOTED}(?: instead of|,? not) ${QUOTED}`],
    beside: 'call|say|write',
    fulfil: (context) => rename({ ...context, captures: context.captures.toReversed() }),
  },
  {
    examples: ['Rename a tab', 'Rename the shop tab'],
    requiredPatterns: ['rename (?:a|(?:the )?(\\p{L}+)) tab'],
    async *fulfil(context) {
      const [name = ''] = context.captures
      const labels = bottomTabs(yield* designOf(context)).map(({ label }) => label)
      return name
        ? { text: 'What shall it be called?', completes: `Rename ${name} to “…”` }
        : {
            text: `What should be renamed, and to what? Your tabs are ${labels.join(', ')}.`,
            options: [`Rename ${labels[0] ?? 'Home'} to Start`],
            completes: 'Rename: …',
          }
    },
  },
  {
    examples: ['Call the reviews “Kind words”', 'The title of the bestsellers should be “Our favourites”'],
    requiredPatterns: [
      new RegExp(
        `\\b(?:call|title of) (?:the |my )?${SECTION_NAME_CAPTURE}(?: section)?(?: should be)? ["“]?([^"”.]{2,60}?)["”]?(?=[.!]*$)`,
        'iu',
      ),
    ],
    fulfil: (context) => rename(context, 'section'),
  },
  {
    examples: ['Change the heading of the reviews', 'Let the banner say something else'],
    requiredPatterns: [
      `change the heading of the ${SECTION_NAME_CAPTURE}|(banner|announcement|countdown|search bar) say something else`,
    ],
    answer: (headed, other) => ({
      text: 'What shall it say?',
      completes: headed ? `Call the ${headed.toLowerCase()} “…”` : `Let the ${other?.toLowerCase()} say “…”`,
    }),
  },
  {
    examples: ['Change the text “Just arrived” to something else'],
    requiredPatterns: [/\bchange the text ["“]([^"”]{2,300})["”] to something else\b/i],
    answer: (text) => ({
      text: `What should it say in place of “${truncateLine(text)}”?`,
      completes: `Change the text “${text}” to “…”`,
    }),
  },
  {
    examples: ['Why does it say “Just arrived”?', 'Where does it say “Just arrived”?'],
    requiredPatterns: [/\bwh(?:y|ere) does (?:it|the app|my app) says? ["“]?([^"“”?]{3,60}?)["”]?[\s?!.]*$/i],
    async *fulfil(context) {
      const [quotedText = ''] = context.captures
      const foundText = yield* findVisibleText(context, quotedText)
      return foundText
        ? {
            text: `“${foundText.text}” ${foundText.where}. What should it say?`,
            completes: `Change the text “${foundText.text}” to “…”`,
          }
        : {
            text: `I find “${quotedText}” in no text of your home page that I can change. What should it say instead, wherever it stands?`,
            completes: `Change the text “${quotedText}” to “…”`,
          }
    },
  },
  {
    examples: ['Which tabs are hidden?', 'Which tabs do I have?'],
    requiredPatterns: ['which tabs', 'hidden|do (?:i|we) have'],
    async *fulfil(context) {
      const tabs = bottomTabs(yield* designOf(context))
      const shownLabels = tabs.filter(({ visible }) => visible).map(({ label }) => label)
      const hiddenLabels = tabs.filter(({ visible }) => !visible).map(({ label }) => label)
      const text = `There are ${shownLabels.join(', ')}.`
      return hiddenLabels.length > 0
        ? {
            text: `${text} Which one shall come back?`,
            options: hiddenLabels.map((label) => `Show the ${label} tab again`),
          }
        : { text: `${text} None of your tabs is hidden.` }
    },
  },
  {
    examples: ['Fewer tabs'],
    requiredPatterns: ['fewer|less', 'tabs'],
    beside: 'bottom',
    async *fulfil(context) {
      const shown = bottomTabs(yield* designOf(context)).filter(({ id, visible }) => visible && id !== 'home')
      return { text: 'Which one can go?', options: shown.map(({ label }) => `Hide the ${label} tab`) }
    },
  },
  {
    examples: ['Show only the tabs Home, Shop and Cart', 'I want only Home, Shop and Cart in the tab bar'],
    requiredPatterns: [
      /\bonly (?:the tabs )?((?:\p{L}+, )*\p{L}+,? and \p{L}+)(?<=only the tabs .*|(?= (?:in|on) the (?:tab bar|menu)))/iu,
    ],
    beside: 'show|tab bar|menu',
    async *fulfil(context) {
      const names = (context.captures[0] ?? '').split(/, and |, | and /)
      const tabs = bottomTabs(yield* designOf(context))
      const wantedTabs = names.map((name) => findTab(tabs, name))
      const missing = names.find((_, index) => !wantedTabs[index])
      if (missing)
        return { text: `You have no ${missing} tab. There are ${tabs.map(({ label }) => label).join(', ')}.` }
      const changed = tabs.filter((tab) => tab.visible !== wantedTabs.includes(tab))
      const shown = listed(tabs.filter((tab) => wantedTabs.includes(tab)).map(({ label }) => label))
      if (changed.length === 0) return { text: `Your tabs are ${shown} already.`, isAlreadyDone: true }
      yield* context.callTool('update_bottom_tabs', {
        tabs: changed.map(({ id, visible }) => ({ id, visible: !visible })),
      })
      return { text: `Your tabs are ${shown} now.`, updated: 'Tabs' }
    },
  },
  {
    examples: ['Hide the wishlist tab', 'Show the wishlist tab again'],
    requiredPatterns: ['hide|remove|delete|(show)', TAB_CAPTURE],
    fulfil: setTabVisibility,
  },
  {
    examples: ['Change the order of the tabs', 'Put the cart tab first'],
    requiredPatterns: ['order of the tabs|tab first'],
    beside: 'home|cart|search|wishlist|profile|shop',
    answer: {
      text: 'The tabs keep their order, I can’t change that. I can hide those that you don’t need, and give each another name.',
      options: ['Hide the wishlist tab', 'Rename a tab'],
    },
  },
]

/** The question for the old and the new text. */
export const REWORDING_QUESTION: Reply = {
  completes: 'Rename: …',
  text: 'Tell me the words as they are and as they should be, like this: Change the text "Just arrived" to "New in". What stands in a picture is part of it: for that I need a new one.',
}

/** Matches filler words before a request, such as "then" in "then remove the red prices". */
const LEADING_FILLERS_PATTERN = /^(?:(?:and|then|now|so|please|also|ok|but)\W+)+/i
const REQUEST_PATTERN =
  /^(?:(?:and|then|now|so|please|also|ok|but)\W+)*(?:remove|hide|delete|make|move|change|put|turn) (?:the|my|it|that|this|those|them|all)\b/i

/** Renames a tab, a section or another text. `kind` excludes tabs, as “categories” is also the id of the tab “Shop”. */
async function* rename(context: IntentContext, kind?: 'section'): Fulfilment {
  const [oldText = '', capturedText = ''] = context.captures.filter(Boolean)
  // Text in quotes is used unchanged: “Yes please”.
  const isQuoted = [`“${capturedText}”`, `"${capturedText}"`].some((quoted) => context.ownWords.includes(quoted))
  const requestedText = isQuoted
    ? capturedText
    : capturedText.replace(/(?: (?:(?:at the|on) top|instead|please))+$/i, '')
  if (
    !isQuoted &&
    REQUEST_PATTERN.test(requestedText) &&
    context.ownWords.toLowerCase().startsWith(requestedText.toLowerCase())
  )
    return {
      text: `Shall it say “${requestedText}”, or shall I do that?`,
      yes: `Change the text “${oldText}” to “${requestedText}”`,
      options: [capitalize(requestedText.replace(LEADING_FILLERS_PATTERN, ''))],
    }
  // Ignores a question mark at the end of a heading, which merchants often leave out.
  const normalize = (text: string) => text.toLowerCase().replace(/[?.!]+$/, '')
  const isOldText = (text: string) => oldText !== '' && normalize(text) === normalize(oldText)
  const design = yield* designOf(context)
  const tabs = kind ? [] : bottomTabs(design)
  const tab = findTab(tabs, oldText)
  const renamedTab = (tab ? [tab] : tabs).find(({ label }) => label.toLowerCase() === requestedText.toLowerCase())
  if (renamedTab) return { text: `That tab is called “${renamedTab.label}” already.` }
  const sections = getHomeSections(design)
  const section = sections.find(({ title }) => isOldText(title)) ?? findSectionByName(sections, oldText)
  // Capitalises the new text if the old one was capitalised, as merchants seldom type the capital themselves.
  const isCapitalized = /^\P{Ll}/u.test(tab?.label ?? section?.title ?? oldText)
  const newText =
    isCapitalized && /^\p{Ll}+(?:\P{L}|$)/u.test(requestedText) ? toDisplayText(requestedText) : requestedText
  // Also finds the old text within a longer one: "Free delivery from $45" may be part of an announcement.
  const containingSection = /\S \S/.test(oldText) ? sections.find(({ title }) => title.includes(oldText)) : undefined
  if (tab) yield* context.callTool('update_bottom_tabs', { tabs: [{ id: tab.id, label: newText }] })
  else if (section) {
    yield* context.callTool('update_block', { blockId: section.id, data: { [section.titleKey]: newText } })
  } else if (containingSection) {
    const data = { [containingSection.titleKey]: containingSection.title.replace(oldText, () => newText) }
    yield* context.callTool('update_block', { blockId: containingSection.id, data })
  } else if (isOldText(getSearchPlaceholder(design))) {
    return { text: '', redirectsTo: `Let the search bar say “${newText}”` }
  } else return yield* rewordOtherText(context, sections, oldText, newText)
  const text = `“${tab?.label ?? (section?.title || oldText)}” is “${newText}” now.`
  return { text, updated: `“${newText}”`, ...(!tab && { writtenText: newText }) }
}

/** Changes a text that is neither a tab's label nor a heading. */
async function* rewordOtherText(
  context: IntentContext,
  sections: readonly Section[],
  oldText: string,
  newText: string,
): Fulfilment {
  const isReworded =
    oldText &&
    ((yield* rewordSectionText(context, sections, oldText, newText)) ||
      (yield* rewordFestiveHeader(context, oldText, newText)))
  if (isReworded) return { text: `“${oldText}” is “${newText}” now.`, updated: `“${newText}”`, writtenText: newText }
  const writtenText = oldText && (yield* rewordBuiltInText(context, oldText, newText))
  if (writtenText)
    return { text: `Wherever your app said “${oldText}”, it says “${writtenText}” now.`, updated: `“${writtenText}”` }
  return {
    text: `Your app says “${oldText}” nowhere that I can change. What your products are called comes from your shop.`,
  }
}

/**
 * Finds a text that the merchant quotes inexactly, and describes where it is: “Free delivery from €60” for "free
 * delivery from 60". Undefined if there is none.
 */
async function* findVisibleText(context: IntentContext, wording: string) {
  const stems = getWordStems(wording)
  const isMatch = (text: string) =>
    isSameText(text, wording) || (stems.length > 0 && stems.every((stem) => getWordStems(text).includes(stem)))
  const design = yield* designOf(context)
  for (const section of getHomeSections(design)) {
    const { title, type, id } = section
    const heading = splitNewsItems(title).find(isMatch)
    if (heading && isSectionKind(type, 'announcement')) return { text: heading, where: 'stands in your announcement' }
    if (heading) return { text: heading, where: 'is the heading of a section on your home page' }
    const text = getVisibleTexts(yield* loadSectionSettings(context, id)).find(isMatch)
    if (text) return { text, where: `stands in ${getHomeSectionName(section)} on your home page` }
  }
  const search = getSearchPlaceholder(design)
  if (isMatch(search)) return { text: search, where: 'stands in your search bar' }
  const tab = bottomTabs(design).find(({ label, visible }) => visible && isMatch(label))
  return tab && { text: tab.label, where: 'is the name of a tab' }
}

/**
 * Changes a text of the festive header, such as "Merry Christmas". The tool only accepts the header as a whole. Returns
 * false if the header doesn't contain the text.
 */
async function* rewordFestiveHeader({ done, callTool }: IntentContext, oldText: string, newText: string) {
  const header = recordOrEmpty(done.set_festive_header)
  const hasOldText = (name: string) => stringOrEmpty(header[name]).toLowerCase() === oldText.toLowerCase()
  const key = header.off ? undefined : ['title', 'subtitle'].find(hasOldText)
  // If the headline changes, the tool also requires another layout.
  const { composition } = recordOrEmpty(header.layout)
  const layout = { composition: composition === 'center-over-art' ? 'center-stack' : 'center-over-art' }
  if (key) yield* callTool('set_festive_header', { ...header, [key]: newText, ...(key === 'title' && { layout }) })
  return key !== undefined
}

/** Changes a text within a section, such as a question or a promise. Returns false if no section contains the text. */
async function* rewordSectionText(
  context: IntentContext,
  sections: readonly Section[],
  oldText: string,
  newText: string,
) {
  // Allows for different apostrophes and dashes.
  const oldPattern = new RegExp(`(?<!\\p{L})${oldText.replace(/[^\p{L}\p{N}]/gu, '.')}(?!\\p{L})`, 'iu')
  for (const { id } of sections) {
    const data = yield* loadSectionSettings(context, id)
    if (!getVisibleTexts(data).some((text) => oldPattern.test(text))) continue
    yield* context.callTool('update_block', {
      blockId: id,
      data: mapVisibleTexts(data, (text) => text.replace(oldPattern, () => newText)),
    })
    return true
  }
  return false
}

/**
 * Changes a built-in text, such as "Add to Cart", and returns the new text. Returns an empty string if there is no such
 * text, or if it is locked.
 */
async function* rewordBuiltInText({ callTool }: IntentContext, oldText: string, newText: string) {
  const isOldText = (text: unknown) => stringOrEmpty(text).toLowerCase() === oldText.toLowerCase()
  const { keys } = yield* callTool('get_copy_keys', { search: oldText, limit: 200 })
  const found = filterRecords(keys).filter(({ en, label, locked }) => !locked && (isOldText(en) || isOldText(label)))
  if (found.length === 0) return ''
  const writtenText = /^\p{Lu}/u.test(stringOrEmpty(found[0]?.en)) ? toDisplayText(newText) : newText
  yield* callTool('set_copy', {
    entries: Object.fromEntries(found.map(({ key }) => [stringOrEmpty(key), writtenText])),
  })
  return writtenText
}

/** Finds a tab by its label, its id or its position, as in "the last tab". */
function findTab(tabs: ReturnType<typeof bottomTabs>, tabName: string) {
  // The id of the profile tab is "account".
  const name = tabName.toLowerCase().replace(/^profile$/, 'account')
  const shown = tabs.filter(({ visible }) => visible)
  return (
    tabs.find(({ id, label }) => [id, label].some((text) => text.toLowerCase() === name)) ??
    getItemAtPosition(shown, name)
  )
}

async function* setTabVisibility(context: IntentContext): Fulfilment {
  const [shown, name = ''] = context.captures
  const visible = Boolean(shown)
  const tabs = bottomTabs(yield* designOf(context))
  const tab = findTab(tabs, name)
  if (!tab) {
    const text = `You have no ${name} tab. There are ${tabs.map(({ label }) => label).join(', ')}.`
    // Offers a wishlist icon in the header if there is no wishlist tab.
    return visible && /^wish/i.test(name) ? { text, options: ['Put the wishlist icon in the header'] } : { text }
  }
  if (tab.visible === visible) return { text: `The ${tab.label} tab is ${visible ? 'showing' : 'hidden'} already.` }
  yield* context.callTool('update_bottom_tabs', { tabs: [{ id: tab.id, visible }] })
  return {
    text: `The ${tab.label} tab ${visible ? 'is back' : 'is hidden'}.`,
    updated: `${tab.label} tab ${visible ? 'shown' : 'hidden'}`,
    options: [visible ? `Hide the ${tab.label} tab` : `Show the ${tab.label} tab again`],
  }
}
