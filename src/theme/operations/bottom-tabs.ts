import { DesignError } from '#shared/design-error'
import { cloneJson, filterRecords, isRecord, type JsonRecord, listOrEmpty, merge, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { truncateText } from '#shared/truncate-text'

/** Updates the tab bar's style and existing tabs' labels, icons or visibility. Never adds, removes or reorders tabs. */
export function updateBottomTabs(
  theme: StoreTheme,
  change: { style?: string | JsonRecord; tabs?: readonly unknown[] },
): DesignResult {
  const { style, tabs: tabChanges } = change
  const next = cloneJson(theme ?? {})
  const navigation = recordOrEmpty(next.navigation)
  const bar = { ...recordOrEmpty(navigation.bottomTabBar) }
  if (isRecord(style)) bar.style = merge(recordOrEmpty(bar.style), style)
  else if (typeof style === 'string') bar.style = style
  else if (style !== undefined) throw new DesignError('style must be text or an object of settings.')
  next.navigation = { ...navigation, bottomTabBar: bar }
  if (tabChanges !== undefined) {
    if (!Array.isArray(tabChanges)) throw new DesignError('tabs must be a list.')
    const record = tabRecord(next)
    record.tabs = listOrEmpty(record.tabs).map((tab) => applyTabChange(tab, tabChanges))
  }
  return {
    theme: next,
    target: { screen: 'home', area: 'tabs', label: 'Bottom tabs' },
    summary: 'Updated the bottom tabs',
  }
}

/** Returns the tabs in the app's tab bar, including hidden tabs. */
export function getAppTabs(theme: StoreTheme): JsonRecord[] {
  return filterRecords(tabRecord(theme).tabs)
}

/** Returns the record that contains the app's tabs: `design.tabBar` if it has tabs, else the older `bottomTabBar`. */
function tabRecord(theme: StoreTheme): JsonRecord {
  const newer = recordOrEmpty(recordOrEmpty(theme?.design).tabBar)
  return filterRecords(newer.tabs).length > 0 ? newer : recordOrEmpty(recordOrEmpty(theme?.navigation).bottomTabBar)
}

function applyTabChange(tab: unknown, changes: readonly unknown[]): unknown {
  const change = isRecord(tab) && changes.find((entry) => isRecord(entry) && entry.id === tab.id)
  if (!isRecord(change)) return tab
  const next = { ...(tab as JsonRecord) }
  if (typeof change.label === 'string') next.label = truncateText(change.label, 24)
  if (typeof change.icon === 'string') next.icon = change.icon
  if (typeof change.visible === 'boolean') next.visible = change.visible
  return next
}
