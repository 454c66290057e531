import type { TabProps } from '../tab-props'

export function TabsTab(_: TabProps) {
  return null
}
