import type { DeviceSetupPlan } from '#shared/devices'
import type { SetupToolRunner } from './exec'

/** The setup of a device on this computer: its description for the merchant, and the steps to run. */
export interface DeviceSetup {
  plan: DeviceSetupPlan
  steps: SetupStep[]
}

export interface SetupStep {
  label: string
  run(context: SetupStepContext): Promise<void>
}

export interface SetupStepContext {
  signal: AbortSignal
  /** Shows the merchant a line of progress. */
  log(line: string): void
  exec: SetupToolRunner
}

type Description = Pick<DeviceSetupPlan, 'target' | 'action' | 'title' | 'summary'> &
  Partial<Pick<DeviceSetupPlan, 'items' | 'command'>>

export function createDeviceSetup(
  { items = [], command = null, ...description }: Description,
  steps: SetupStep[] = [],
): DeviceSetup {
  const sumGb = items.reduce((sum, { sizeGb }) => sum + sizeGb, 0)
  const totalGb = Math.round(sumGb * 10) / 10
  return { plan: { ...description, items, steps: steps.map(({ label }) => label), totalGb, command }, steps }
}

/** Appends a tool's own error message to ours. */
export const appendToolError = (intro: string, tail: string): string => (tail ? `${intro}: ${tail}` : intro)
