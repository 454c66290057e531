import type { FieldSpec } from '#shared/designer/fields'
import { COLOR_KEYS } from '#shared/designer/palettes'
import { getBlockFields } from '#shared/designer/schema'

/** Describes a setting and its allowed values to the assistant. */
interface SettingDescription {
  setting: string
  label?: string
  kind: string
  values?: string[]
  range?: string
  note?: string
}

/** Returns descriptions of a block type's settings; null when the Designer has no fields for the type. */
export function blockOptions(type: string): SettingDescription[] | null {
  return getBlockFields(type)?.flatMap((field) => describe(field)) ?? null
}

/** Returns a list with the field's description; empty for headings and fields without a key. */
function describe(field: FieldSpec, prefix = ''): SettingDescription[] {
  if (field.kind === 'section' || field.key === '') return []
  const { label, kind } = field
  return [{ setting: prefix + field.key, label, kind, ...allowedValues(field) }]
}

function allowedValues(field: FieldSpec): Pick<SettingDescription, 'values' | 'range' | 'note'> {
  switch (field.kind) {
    case 'select':
      return { values: field.options.map(({ value, label }) => `${value} (${label})`) }
    case 'number':
      return { range: `${field.min}–${field.max}${field.unit ? ` ${field.unit}` : ''}` }
    case 'color':
      return { note: 'hex colour, or leave empty for the theme colour' }
    case 'image':
      return { note: 'image URL (upload_attachment for a file the merchant attached)' }
    case 'products':
    case 'categories':
      return { note: `list of ${field.kind} ids from get_catalog${field.max ? `, up to ${field.max}` : ''}` }
    case 'link':
      return { note: 'linkType + linkValue (product, category, url…)' }
    case 'list': {
      const itemSettings = field.fields.flatMap((item) => describe(item, `${field.key}[].`)).map((item) => item.setting)
      return { note: `a list of ${field.itemLabel} (up to ${field.max}); each item has: ${itemSettings.join(', ')}` }
    }
    default:
      return {}
  }
}

export const HEADER_LIMITATIONS =
  "update_screen only changes the home header's logo, title, layout, right-side icons and its background, text and icon colours; the profile icon always stays on the left. For the top bar on every screen (border or divider colour, height, glass, background, text and icon colours) use set_header_search with header { borderColor, height, glass, backgroundColor, textColor, iconColor }, or set_app_theme for a whole new look; for fonts and text sizes use set_typography."

export const TAB_LIMITATIONS =
  'Tabs cannot be added, reordered or given a new screen here; only renamed, re-iconed, hidden or restyled.'

interface AppOptions {
  /** The tool that changes these settings, such as "set_colors". */
  how: string
  settings: SettingDescription[]
  cannot?: string
}

/** App settings that don't belong to a block, described for the assistant. */
export const APP_OPTIONS: Readonly<Record<string, AppOptions>> = {
  colors: { how: 'set_colors', settings: COLOR_KEYS.map((setting) => ({ setting, kind: 'color' })) },
  homeHeader: {
    how: "update_screen screen 'home' with settings.header",
    settings: [
      {
        setting: 'header.showLogo / header.showTitle',
        kind: 'toggle',
        note: 'logo or title in the header (one of the two)',
      },
      { setting: 'header.logoUrl', kind: 'image' },
      { setting: 'header.logoWidth / header.logoHeight', kind: 'number', note: 'logo size in px (defaults 200 × 50)' },
      { setting: 'header.title', kind: 'text' },
      {
        setting: 'header.layout',
        kind: 'select',
        values: [
          'default (profile left, title, 1 icon right)',
          'logoLeftIcons (logo left, up to 3 icons right)',
          'profileCenter (profile left, logo or title centred, up to 2 icons right)',
        ],
      },
      {
        setting: 'header.rightIcons',
        kind: 'list',
        note: 'icons on the right, each { id, icon, target }: icon one of cart, wishlist, search, profile, orders, categories; target one of Cart, Wishlist, Search, Profile, MyOrders, Categories, Home, AboutCompany; at most 1 (default), 3 (logoLeftIcons) or 2 (profileCenter)',
      },
      { setting: 'header.style.backgroundColor', kind: 'color' },
      { setting: 'header.style.textColor', kind: 'color' },
      { setting: 'header.style.iconColor', kind: 'color' },
    ],
    cannot: HEADER_LIMITATIONS,
  },
  homeScreen: { how: "update_screen screen 'home'", settings: [{ setting: 'backgroundColor', kind: 'color' }] },
  homeSearch: {
    how: "update_screen screen 'home' with settings.search",
    settings: [
      { setting: 'search.enabled', kind: 'toggle' },
      { setting: 'search.placeholder', kind: 'text', note: 'set placeholderMode "single" with it' },
      {
        setting: 'search.placeholderMode',
        kind: 'select',
        values: [
          'categories (cycles through category names)',
          'single (one text)',
          'rotating (cycles through search.placeholders)',
        ],
      },
      { setting: 'search.placeholders', kind: 'list of texts', note: 'only for rotating mode' },
      { setting: 'search.backgroundColor', kind: 'color' },
      { setting: 'search.textColor', kind: 'color' },
      { setting: 'search.containerBackgroundColor', kind: 'color', note: 'the area behind the search bar' },
    ],
  },
  bottomTabs: {
    how: 'update_bottom_tabs',
    settings: [
      { setting: 'tabs[].label', kind: 'text', note: 'up to 24 characters' },
      { setting: 'tabs[].icon', kind: 'icon name' },
      { setting: 'tabs[].visible', kind: 'toggle' },
      { setting: 'style.showLabels', kind: 'toggle' },
      { setting: 'style.backgroundColor', kind: 'color' },
      { setting: 'style.activeColor', kind: 'color' },
      { setting: 'style.inactiveColor', kind: 'color' },
      { setting: 'style.borderColor', kind: 'color' },
    ],
    cannot: TAB_LIMITATIONS,
  },
}
