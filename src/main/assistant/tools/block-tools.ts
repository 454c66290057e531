import { z } from 'zod'
import { DesignError } from '#shared/design-error'
import { COLOR_KEYS } from '#shared/designer/palettes'
import { getOwn, isRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { setColors } from '#theme/looks/app/app-theme'
import { BLOCK_EFFECT_DESCRIPTIONS } from '#theme/looks/app/design-options'
import { APP_OPTIONS, blockOptions } from '#theme/looks/rules/allowed-options'
import {
  checkBlockPatch,
  checkHomeHeaderValues,
  checkNewBlock,
  checkScreenSettings,
  checkTabStyle,
} from '#theme/looks/rules/saved-data'
import { BLOCK_CATALOG, BLOCK_TYPES, CUSTOM_SECTION } from '#theme/operations/block-types'
import { addBlock, moveBlock, removeBlock, updateBlock } from '#theme/operations/blocks'
import { updateBottomTabs } from '#theme/operations/bottom-tabs'
import { findAnywhere, findBlock } from '#theme/operations/places'
import { updateScreen } from '#theme/operations/screen-settings'
import { BLOCK_ALIASES, BLOCK_PAGES, SCREENS } from '#theme/operations/theme-keys'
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
      "Change one block on any page (home, another page, or one category's own page with categoryId; checkout is locked): `data` holds only the fields to change (deep-merged); `visible` shows or hides it. Every key and value is checked against what the app really draws; an error names the allowed values.",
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
    input: { screen: z.enum(SCREENS), settings: settingsField },
    run: (theme, { screen, settings }) => {
      checkScreenSettings(screen, settings)
      if (screen === 'home') checkHomeHeaderValues(settings, getHeaderLayout(theme))
      return updateScreen(theme, screen, settings)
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
          'An object of tab bar settings: showLabels, backgroundColor, activeColor, inactiveColor, borderColor',
        ),
      tabs: z
        .array(
          z.object({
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
      return updateBottomTabs(theme, { style, tabs })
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
