import type { JsonRecord } from './records'

/** The saved design of a store's app: one JSON object, which is always read and written as a whole. */
export interface StoreTheme extends JsonRecord {
  theme?: { colors?: Record<string, string> } & JsonRecord
  screens?: Record<string, JsonRecord>
  navigation?: JsonRecord
  design?: JsonRecord
  meta?: JsonRecord
}

/** A section of a page. It is shown unless `visible` is false. */
export interface Block {
  id: string
  type: string
  visible?: boolean
  data: JsonRecord
}

/** The changed part of a design, which the preview highlights. */
export interface ChangeTarget {
  screen: string
  blockId?: string
  area: 'block' | 'colors' | 'header' | 'screen' | 'tabs'
  label: string
  added?: true
  removed?: true
}

/** The result of a design operation. `theme` is a new object: operations never modify the design they are given. */
export interface DesignResult {
  theme: StoreTheme
  target: ChangeTarget
  summary: string
  blockId?: string
}

export type DesignBlock = Required<Block>

export interface BottomTab {
  id: string
  label: string
  icon: string
  visible: boolean
}

export type BottomTabChange = Pick<BottomTab, 'id'> & Partial<BottomTab>

/** The design in the form that the Designer panel uses. */
export interface DesignDocument {
  colors: Record<string, string>
  home: { backgroundColor?: string; header: JsonRecord; search: JsonRecord }
  blocks: DesignBlock[]
  bottomTabs: { enabled: boolean; style: string | JsonRecord | null; tabs: BottomTab[] }
  screens: Record<string, JsonRecord>
  design: JsonRecord
  role: string | null
}

/** A change that the merchant makes manually, without the assistant. */
export type DesignChange =
  | { kind: 'setColors'; colors: Record<string, string> }
  | { kind: 'updateBlock'; blockId: string; patch: JsonRecord; visible?: boolean }
  | { kind: 'addBlock'; type: string; data?: JsonRecord; index?: number }
  | { kind: 'removeBlock'; blockId: string }
  | { kind: 'moveBlock'; blockId: string; to: number }
  | { kind: 'toggleVisible'; blockId: string }
  | { kind: 'updateScreen'; screen: string; settings: JsonRecord }
  | { kind: 'updateBottomTabs'; style?: string | JsonRecord; tabs?: BottomTabChange[] }
  | { kind: 'setBackground'; scope: unknown; background: unknown }
  | { kind: 'setTabBar'; patch: JsonRecord }
  | { kind: 'setCards'; patch: JsonRecord }
  | { kind: 'setTypography'; patch: JsonRecord }
  | { kind: 'setHeaderSearch'; header?: JsonRecord; search?: JsonRecord }
  | { kind: 'setFestiveHeader'; festive: unknown }
  | { kind: 'feature'; id: string; scope?: string; patch?: JsonRecord; clear?: true }

export interface ManualChangeResult {
  summary: string
  blockId?: string
  block?: DesignBlock
  design: DesignDocument
}

/** A type of section that can be added to a page. */
export interface CatalogEntry {
  type: string
  label: string
  description: string
  defaultData: JsonRecord
}

/** A product or a category of the store. Only products have a price. */
export interface CatalogItem {
  id: string
  name: string
  image: string | null
  price?: string | null
}

export interface HistoryEntry {
  id: string
  savedAt: string
  summary: string | null
  undone: false
  userName: string | null
  changes?: { field: string; description: string }[]
}
