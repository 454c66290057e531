import type { TabProps } from '../tab-props'

export function DesignTab(_: TabProps) {
  return null
}
