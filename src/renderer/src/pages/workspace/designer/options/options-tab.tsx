import type { TabProps } from '../tab-props'

export function OptionsTab(_: TabProps) {
  return null
}
