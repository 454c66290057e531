import { type JsonRecord, recordOr } from '#shared/records'
import type { DesignDocument } from '#shared/theme'

/** The look of the tab bar as the app draws it: what was set by hand goes before, unless the bar says when labels show. */
export function tabBarLook({ design, bottomTabs }: DesignDocument): JsonRecord {
  const bar = recordOr(design.tabBar)
  const byHand = recordOr(bottomTabs.style)
  const hidesLabels = (byHand.showLabels ?? bar.showLabels) === false
  return {
    ...bar,
    labelMode: bar.labelMode ?? (hidesLabels ? 'never' : 'always'),
    activeColor: byHand.activeColor || bar.activeColor,
  }
}
