import type { TabProps } from '../tab-props'

export function MotionTab(_: TabProps) {
  return null
}
