import { isDeepStrictEqual } from 'node:util'
import { z } from 'zod'
import { DesignError } from '#shared/design-error'
import { COLOR_KEYS } from '#shared/designer/palettes'
import { isOneOf, parseTimestamp } from '#shared/designer/values'
import { getOwn, isNonEmptyString, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { setColors } from '#theme/looks/app/app-theme'
import { BLOCK_EFFECT_DESCRIPTIONS } from '#theme/looks/app/design-options'
import { APP_OPTIONS, blockOptions } from '#theme/looks/rules/allowed-options'
import { isUnreadable } from '#theme/looks/rules/colors'
import {
  checkBlockPatch,
  checkHomeHeaderValues,
  checkNewBlock,
  checkScreenSettings,
  checkTabStyle,
} from '#theme/looks/rules/saved-data'
import { appendNotes } from '#theme/looks/writer'
import { BLOCK_CATALOG, BLOCK_TYPES, CUSTOM_SECTION } from '#theme/operations/block-types'
import { addBlock, moveBlock, removeBlock, updateBlock } from '#theme/operations/blocks'
import { getAppTabs, updateBottomTabs } from '#theme/operations/bottom-tabs'
import { findAnywhere, findBlock } from '#theme/operations/places'
import { updateScreen } from '#theme/operations/screen-settings'
import { BLOCK_ALIASES, BLOCK_PAGES, POP_UP_SETTING_KEYS, SCREENS } from '#theme/operations/theme-keys'
import { loadTheme } from '../design/saved-theme'
import { agentTool, categoryIdField, designTool, settingsField, storeIdField, storeTool } from './agent-tool'

const placeFields = {
  page: z
    .string()
    .optional()
    .describe(
      `The page the block is on: ${BLOCK_PAGES.join(', ')} (checkout is locked). Leave out to find the block on any page.`,
    ),
  categoryId: categoryIdField,
}

/** Section types that the store app doesn't render, with the error message for changes to their data. */
const LEGACY: Readonly<Record<string, string>> = {
  CustomCategoryGrid:
    'The app does not draw "CustomCategoryGrid" sections (shoppers never see this one). Remove it and add a CategoryGrid with categoryIds instead.',
  CustomProductGrid:
    'The app does not draw "CustomProductGrid" sections (shoppers never see this one). Remove it and add a ProductGrid with productIds instead.',
}

const NAMED_TAB_STYLE_NOTE =
  'the app ignores style names here: set classic, floating, glass or native with set_tab_bar.'

/** Functions that return notes on why a changed setting may not be visible, keyed by screen. */
const SCREEN_NOTES: Readonly<Record<string, (theme: StoreTheme, settings: JsonRecord) => string[]>> = {
  home: getSearchTextNotes,
  saleBanner: getPopUpNotes,
}

export const blockTools = [
  storeTool({
    name: 'get_block',
    description:
      "Full data of one block on any page (home when left out; or one category's own page with categoryId), to read its fields before changing them.",
    input: { blockId: z.string(), ...placeFields },
    run: async ({ id }, { blockId, ...scope }) => {
      const { screen, slot, categoryId, block } = findAnywhere(await loadTheme(id), blockId, scope)
      return { page: screen, slot, categoryId, block }
    },
  }),
  agentTool({
    name: 'list_block_types',
    description:
      'The block types the app can show on any page, with what each is and the settings it really has (the same list update_block and add_block check). Pass a type for its full default data and settings with their allowed values.',
    input: { type: z.string().optional() },
    run: ({ type }) => (type ? describeType(type) : listAllTypes()),
  }),
  agentTool({
    name: 'get_options',
    description:
      "What can really be changed: for a home section (by blockId, or a section type) its settings with their allowed values; with no section, the app-wide parts (colours, home header, home search, home background, bottom tabs) and what they can't do. Use it before suggesting a change you're not sure exists. A section's answer also lists everySection: what set_section_style adds to every section, such as spacing, borders, shadows, glass, an entrance animation and live effects (light trails round the edge, string lights, sparkles, petals, festive ornaments). Beyond these and everySection the app has nothing else.",
    input: { storeId: storeIdField, blockId: z.string().optional(), type: z.string().optional(), ...placeFields },
    run: async ({ storeId, blockId, type, ...scope }, { resolveStore }) => {
      if (!blockId) return type ? listOptions(getOwn(BLOCK_ALIASES, type) ?? type) : APP_OPTIONS
      const { id } = await resolveStore(storeId)
      const { block } = findAnywhere(await loadTheme(id), blockId, scope)
      if (!block.type) throw new DesignError(`No section with id ${blockId}. Get ids from get_app_design.`)
      return listOptions(block.type)
    },
  }),
  designTool({
    name: 'set_colors',
    description: `Change app colours (hex values like #4f46e5). Keys: ${COLOR_KEYS.join(', ')}.`,
    input: { colors: z.record(z.string(), z.string()) },
    run: (theme, { colors }) => setColors(theme, colors),
  }),
  designTool({
    name: 'update_block',
    description:
      "Change one block on any page (home, another page, or one category's own page with categoryId; checkout is locked): `data` holds only the fields to change (deep-merged). A list in it, such as images or items, replaces the saved list as a whole: read the block with get_block in the same reply first, because the merchant changes lists by hand too. `visible` shows or hides it. Every key and value is checked against what the app really draws; an error names the allowed values.",
    input: { blockId: z.string(), data: settingsField.optional(), visible: z.boolean().optional(), ...placeFields },
    run: (theme, { blockId, ...change }) => {
      const { type, data } = findBlock(theme, blockId, change).block
      if (change.data && type) {
        const error = getOwn(LEGACY, type)
        if (error) throw new DesignError(error)
        checkBlockPatch(type, change.data, data)
      }
      return updateBlock(theme, blockId, change)
    },
  }),
  designTool({
    name: 'add_block',
    description:
      "Add a block of a type from list_block_types (its default data fills any field you leave out) to the home page, another page (page) or one category's own page (categoryId); checkout is locked. Place it after a block id, or at a position (0 = top); default is the end. The data is checked like update_block.",
    input: {
      type: z.string(),
      data: settingsField.optional(),
      afterBlockId: z.string().optional(),
      position: z.int().optional(),
      ...placeFields,
    },
    run: (theme, change) => {
      checkNewBlock(change.type, change.data)
      return addBlock(theme, change)
    },
  }),
  designTool({
    name: 'remove_block',
    description:
      "Remove a block from any page (home when left out; or one category's own page with categoryId; checkout is locked).",
    input: { blockId: z.string(), ...placeFields },
    run: (theme, { blockId, ...scope }) => removeBlock(theme, blockId, scope),
  }),
  designTool({
    name: 'move_block',
    description:
      "Move a block to a position (0 = top) on its own page (home, another page, or one category's own page; checkout is locked).",
    input: { blockId: z.string(), toPosition: z.int(), ...placeFields },
    run: (theme, { blockId, toPosition, ...scope }) => moveBlock(theme, blockId, toPosition, scope),
  }),
  designTool({
    name: 'update_screen',
    description:
      "Change a screen's own settings (not its blocks), e.g. the home header or search, or a screen's backgroundColor. `settings` holds only the fields to change.",
    input: {
      screen: z.enum(SCREENS),
      settings: settingsField.describe(
        `home: those that get_options lists without a section. saleBanner, the pop-up: ${POP_UP_SETTING_KEYS.join(', ')} (linkType is none, category, product or url; endsAt, a date with a time zone, adds a countdown, and the pop-up no longer opens after it). Every other screen: backgroundColor; login also logo, the URL of a picture above the form.`,
      ),
    },
    run: (theme, { screen, settings }) => {
      checkScreenSettings(screen, settings)
      if (screen === 'home') checkHomeHeaderValues(settings, getHeaderLayout(theme))
      const result = updateScreen(theme, screen, settings)
      const getNotes = getOwn(SCREEN_NOTES, screen) ?? getOtherScreenNotes
      return { ...result, summary: appendNotes(result.summary, getNotes(result.theme, settings)) }
    },
  }),
  designTool({
    name: 'update_bottom_tabs',
    description:
      "Change the bottom tab bar's style, and existing tabs' label, icon or visibility (tab ids from get_app_design).",
    input: {
      style: z
        .union([z.string(), settingsField])
        .optional()
        .describe(
          'An object of tab bar settings: showLabels (only without the labelMode of set_tab_bar, which wins), backgroundColor, activeColor, inactiveColor, borderColor',
        ),
      tabs: z
        .array(
          z.looseObject({
            id: z.string(),
            label: z.string().optional(),
            icon: z.string().optional(),
            visible: z.boolean().optional(),
          }),
        )
        .optional(),
    },
    run: (theme, { style, tabs }) => {
      checkTabStyle(style)
      checkTabs(getAppTabs(theme), tabs)
      const result = updateBottomTabs(theme, { style, tabs })
      return { ...result, summary: appendNotes(result.summary, getTabStyleNotes(result.theme, style)) }
    },
  }),
]

function listAllTypes() {
  const types = Object.entries(BLOCK_CATALOG).map(([type, { label, description }]) => ({
    type,
    label,
    description,
    settings: (blockOptions(type) ?? []).map(({ setting }) => setting),
  }))
  return [...types, CUSTOM_SECTION]
}

function describeType(requestedType: string) {
  const type = getOwn(BLOCK_ALIASES, requestedType) ?? requestedType
  const entry = getOwn(BLOCK_CATALOG, type)
  if (!entry) throw new DesignError(`Unknown type. Types: ${BLOCK_TYPES.join(', ')}`)
  const note = type === requestedType ? {} : { note: `The app draws ${requestedType} as ${type}.` }
  return { type, ...note, ...entry, settings: blockOptions(type) }
}

function listOptions(type: string) {
  const settings = blockOptions(type)
  return {
    type,
    ...(settings
      ? { settings }
      : {
          note: 'The Designer has no fixed list for this section type; its settings are the fields in its current data (get_block).',
        }),
    everySection: {
      tool: 'set_section_style',
      settings: 'padding, margin, radius, borders, shadow, opacity, size, glass, titleStyle, entrance animation',
      effects: BLOCK_EFFECT_DESCRIPTIONS,
    },
  }
}

function getHeaderLayout({ screens }: StoreTheme): unknown {
  const header = screens?.home?.header
  return isRecord(header) ? header.layout : undefined
}

/** Returns a note if the search bar doesn't show its new placeholder text, because it shows other texts in turn. */
function getSearchTextNotes({ screens }: StoreTheme, settings: JsonRecord): string[] {
  const { placeholderMode: mode } = recordOrEmpty(screens?.home?.search)
  const isHidden =
    isNonEmptyString(recordOrEmpty(settings.search).placeholder) && isOneOf(mode, ['categories', 'rotating'])
  return isHidden ? [`with placeholderMode "${mode}" the app does not show this text. Set it to "single".`] : []
}

/** Warns about settings that the app may ignore. Only the background colour is known to work on every screen. */
function getOtherScreenNotes(_: StoreTheme, settings: JsonRecord): string[] {
  const uncertainKeys = Object.keys(settings).filter((key) => key !== 'backgroundColor')
  const list = uncertainKeys.join(', ')
  return list ? [`the app may not show ${list} here: check with see_preview before you call it done.`] : []
}

const TAB_SETTINGS = ['id', 'label', 'icon', 'visible']

/** Throws if a tab has changed settings other than `TAB_SETTINGS`. Unchanged settings may be included. */
function checkTabs(savedTabs: readonly JsonRecord[], tabs: readonly JsonRecord[] = []): void {
  const unsupported = tabs.flatMap((tab) => {
    const saved = recordOrEmpty(savedTabs.find(({ id }) => id === tab.id))
    return Object.keys(tab).filter((key) => !TAB_SETTINGS.includes(key) && !isDeepStrictEqual(tab[key], saved[key]))
  })
  if (unsupported.length > 0) {
    throw new DesignError(
      `Only the label, icon and visible of a tab can be changed here, not ${unsupported.join(', ')}.`,
    )
  }
}

/**
 * Returns a note if the app ignores the requested style, or if the saved colours make the tab labels hard to read. The
 * latter is not an error, since the Designer allows any colours for the bar.
 */
function getTabStyleNotes({ design, navigation, theme }: StoreTheme, requestedStyle: unknown): string[] {
  if (typeof requestedStyle === 'string') return [NAMED_TAB_STYLE_NOTE]
  if (!isRecord(requestedStyle)) return []
  const { backgroundColor, activeColor, inactiveColor } = recordOrEmpty(recordOrEmpty(navigation?.bottomTabBar).style)
  if (!isNonEmptyString(backgroundColor)) return []
  const { primary, muted } = recordOrEmpty(theme?.colors)
  const bar = recordOrEmpty(design?.tabBar)
  const labelColors = {
    activeColor: activeColor || bar.activeColor || primary,
    inactiveColor: inactiveColor || bar.inactiveColor || muted,
  }
  const unreadable = Object.entries(labelColors).filter(([, color]) => isUnreadable(color, backgroundColor))
  const list = unreadable.map(([name, color]) => `${name} ${color}`).join(' and ')
  return list ? [`on ${backgroundColor} the tabs are hard to read: choose another ${list}.`] : []
}

/** Returns notes on why a pop-up may not appear: it is off, its end date has passed, or a setting's name is unknown. */
function getPopUpNotes({ screens }: StoreTheme, settings: JsonRecord): string[] {
  const { enabled, endsAt } = recordOrEmpty(screens?.saleBanner)
  const notes: string[] = []
  if (enabled !== true) {
    if (settings.enabled !== false) notes.push('shoppers see no pop-up until enabled is true.')
  } else if ((parseTimestamp(endsAt) ?? Number.POSITIVE_INFINITY) <= Date.now()) {
    notes.push(`its end, ${endsAt}, has passed, so shoppers see no pop-up: set another endsAt, or null.`)
  }
  const unknownKeys = Object.keys(settings).filter((key) => !POP_UP_SETTING_KEYS.includes(key))
  if (unknownKeys.length > 0) {
    notes.push(`the app may not show ${unknownKeys.join(', ')}. The pop-up has ${POP_UP_SETTING_KEYS.join(', ')}.`)
  }
  return notes
}
