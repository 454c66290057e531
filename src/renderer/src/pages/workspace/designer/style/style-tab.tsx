import type { TabProps } from '../tab-props'

export function StyleTab(_: TabProps) {
  return null
}
