import { type JsonRecord, recordOrEmpty } from '#shared/records'
import type { DesignDocument } from '#shared/theme'

/**
 * Returns the tab bar's settings as the app applies them: `bottomTabs.style` overrides `design.tabBar`, and `labelMode`
 * overrides `showLabels`.
 */
export function getTabBarSettings({ design, bottomTabs }: DesignDocument): JsonRecord {
  const bar = recordOrEmpty(design.tabBar)
  const tabsStyle = recordOrEmpty(bottomTabs.style)
  const hidesLabels = (tabsStyle.showLabels ?? bar.showLabels) === false
  return {
    ...bar,
    labelMode: bar.labelMode ?? (hidesLabels ? 'never' : 'always'),
    activeColor: tabsStyle.activeColor || bar.activeColor,
  }
}
