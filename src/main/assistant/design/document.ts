import { isRecord, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import type { BottomTab, DesignBlock, DesignDocument, StoreTheme } from '#shared/theme'
import { expandBlockData } from '#theme/operations/blocks'
import { getAppTabs } from '#theme/operations/bottom-tabs'
import { toResult } from '../../service/to-result'
import { myStores, resolveStore } from '../../stores/access'
import { loadTheme } from './saved-theme'

export function getDesign(storeId: string): Promise<Result<DesignDocument>> {
  return toResult(async () => {
    const { role } = await resolveStore(storeId, myStores)
    return toDocument(await loadTheme(storeId), role)
  })
}

/** Converts the theme to the document that the Designer panel edits. Values of an unexpected type count as missing. */
export function toDocument(theme: StoreTheme, role: string | null): DesignDocument {
  const screens = recordOrEmpty(theme.screens)
  const home = recordOrEmpty(screens.home)
  const tabBar = recordOrEmpty(recordOrEmpty(theme.navigation).bottomTabBar)
  return {
    colors: recordOrEmpty(recordOrEmpty(theme.theme).colors) as Record<string, string>,
    home: {
      ...(typeof home.backgroundColor === 'string' && { backgroundColor: home.backgroundColor }),
      header: recordOrEmpty(home.header),
      search: recordOrEmpty(home.search),
    },
    blocks: withIds(home.blocks).map(toBlock),
    bottomTabs: {
      enabled: tabBar.enabled !== false,
      style: typeof tabBar.style === 'string' || isRecord(tabBar.style) ? tabBar.style : null,
      tabs: withIds(getAppTabs(theme)).map(toTab),
    },
    screens: omitBlocks(screens),
    design: recordOrEmpty(theme.design),
    role,
  }
}

/** Returns the settings of each page without its sections. */
function omitBlocks(screens: JsonRecord): Record<string, JsonRecord> {
  const settingsByScreen: Record<string, JsonRecord> = {}
  for (const [name, screen] of Object.entries(screens)) {
    if (!isRecord(screen)) continue
    const { blocks: _, ...settings } = screen
    settingsByScreen[name] = settings
  }
  return settingsByScreen
}

function toBlock({ id, type, visible, data }: JsonRecord & { id: string }): DesignBlock {
  return { id, type: stringOrEmpty(type), visible: visible !== false, data: expandBlockData({ type, data }) }
}

function toTab({ id, label, icon, visible }: JsonRecord & { id: string }): BottomTab {
  return { id, label: stringOrEmpty(label), icon: stringOrEmpty(icon), visible: visible !== false }
}

function withIds(list: unknown): (JsonRecord & { id: string })[] {
  const hasId = (entry: unknown): entry is JsonRecord & { id: string } =>
    isRecord(entry) && typeof entry.id === 'string'
  return Array.isArray(list) ? list.filter(hasId) : []
}
